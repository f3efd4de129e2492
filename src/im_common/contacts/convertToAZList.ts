import { showName } from './showName'

type Named = Parameters<typeof showName>[0]

/** A person in an alphabet list; `tagIndex` is the section: A to Z, or # for all other names. */
export type ISUserInfo<Person extends Named = Named> = Person & { tagIndex: string }

const pinyinOf = new Map<string, string>()

/** The people in the order of their names in pinyin, those without a letter at the end. */
export async function convertToAZList<Person extends Named>(people: Person[]): Promise<ISUserInfo<Person>[]> {
  // The dictionary is large: it comes with the first list.
  const { pinyin } = await import('pinyin-pro')
  const rows = people.map((person) => {
    const name = showName(person)
    const key = pinyinOf.get(name) ?? pinyin(name, { toneType: 'none' }).trim().toUpperCase()
    pinyinOf.set(name, key)
    const tagIndex = /^[A-Z]/.test(key) ? key[0] : '#'
    return { key: tagIndex === '#' ? `~${key}` : key, row: { ...person, tagIndex } }
  })
  return rows.sort((a, b) => (a.key < b.key ? -1 : Number(a.key > b.key))).map(({ row }) => row)
}
