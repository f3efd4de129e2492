const order = new Intl.Collator('zh-u-co-pinyin')
const LETTERS = 'ZYXWTSRQPONMLKJHGFEDCBA'

/** Surnames and places that are read otherwise than their first character mostly is. */
const READ_OTHERWISE = {
  B: '泊头 泌阳',
  C: '重庆 单于 种 长',
  D: '调兵',
  G: '涡阳',
  J: '解放 筠连',
  L: '乐东 乐乐 乐业 乐亭 乐天 乐安 乐山 乐平 乐昌 乐至 乐都 乐陵',
  M: '万俟',
  N: '乜',
  O: '区',
  P: '番禺',
  Q: '仇 犍为 茄 覃',
  S: '单 召陵 折',
  T: '宕昌 澹台',
  X: '厦门 浚县 莘庄 解',
  Y: '乐 尉犁 尉迟 荥经 蔚县 铅山',
  Z: '曾 枞阳 查 翟 长子 长孙 折扣 折纸 折耳 种地 种子 种树 种瓜 种田 种花 种菜',
}
const readOtherwise = new Map(
  Object.entries(READ_OTHERWISE).flatMap(([letter, names]) => names.split(' ').map((name) => [name, letter])),
)

const letters = new Map<string, string>()

/** The first letter of a name in pinyin, from A to Z; # for a name that begins with none. */
export function firstLetter(name: string): string {
  const otherwise = readOtherwise.get(name.slice(0, 2)) ?? readOtherwise.get(name[0]!)
  if (otherwise) return otherwise
  const [first = ''] = name
  let letter = letters.get(first)
  if (!letter) letters.set(first, (letter = readLetter(first)))
  return letter
}

function readLetter(character: string): string {
  // The collation marks where each letter begins among the Chinese characters.
  if (/\p{Script=Han}/u.test(character)) {
    return [...LETTERS].find((letter) => order.compare(`\uFDD0${letter}`, character) <= 0) ?? '#'
  }
  const latin = character.normalize('NFD')[0]?.toUpperCase() ?? ''
  return /[A-Z]/.test(latin) ? latin : '#'
}
