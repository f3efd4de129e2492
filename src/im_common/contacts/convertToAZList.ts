import { showName } from './showName'

type Named = Parameters<typeof showName>[0]

/** A person in an alphabet list; `tagIndex` is the section: A to Z, or # for all other names. */
export type ISUserInfo<Person extends Named = Named> = Person & { tagIndex: string }

const order = new Intl.Collator('zh-u-co-pinyin')
const LETTERS = 'ZYXWTSRQPONMLKJHGFEDCBA'

/** Surnames and places that are read otherwise than their first character mostly is. */
const READ_OTHERWISE: Record<string, string> = {
  仇: 'Q',
  区: 'O',
  单: 'S',
  厦门: 'X',
  曾: 'Z',
  查: 'Z',
  解: 'X',
  重庆: 'C',
  长: 'C',
}

/** The people in the order of their names in pinyin, those without a letter at the end. */
export function convertToAZList<Person extends Named>(people: Person[]): ISUserInfo<Person>[] {
  const rows = people.map((person) => {
    const name = showName(person)
    return { name, row: { ...person, tagIndex: letterOf(name) } }
  })
  const place = ({ row: { tagIndex } }: (typeof rows)[number]) => (tagIndex === '#' ? '~' : tagIndex)
  return rows
    .sort((a, b) => (place(a) === place(b) ? order.compare(a.name, b.name) : place(a) < place(b) ? -1 : 1))
    .map(({ row }) => row)
}

const letters = new Map<string, string>()

function letterOf(name: string): string {
  const otherwise = READ_OTHERWISE[name[0]] ?? READ_OTHERWISE[name.slice(0, 2)]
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
