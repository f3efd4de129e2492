const order = new Intl.Collator('zh-u-co-pinyin')
const LETTERS = 'ZYXWTSRQPONMLKJHGFEDCBA'

/** Surnames and places that are read otherwise than their first character mostly is. */
const READ_OTHERWISE: Record<string, string> = {
  仇: 'Q',
  区: 'O',
  单: 'S',
  厦门: 'X',
  曾: 'Z',
  枞阳: 'Z',
  查: 'Z',
  泊头: 'B',
  犍为: 'Q',
  番禺: 'P',
  茄: 'Q',
  荥经: 'Y',
  覃: 'Q',
  解: 'X',
  解放: 'J',
  重庆: 'C',
  铅山: 'Y',
  长: 'C',
  长子: 'Z',
}

const letters = new Map<string, string>()

/** The first letter of a name in pinyin, from A to Z; # for a name that begins with none. */
export function firstLetter(name: string): string {
  const otherwise = READ_OTHERWISE[name.slice(0, 2)] ?? READ_OTHERWISE[name[0]]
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
