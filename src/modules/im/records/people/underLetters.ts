import { showName } from '@/core/messaging/showName'
import { firstLetter } from '@/platform/text/firstLetter'

type Named = Parameters<typeof showName>[0]

/** A person in an alphabet list; `tagIndex` is the section: A to Z, or # for all other names. */
export type Lettered<Person extends Named = Named> = Person & { tagIndex: string }

const order = new Intl.Collator('zh-u-co-pinyin')

/** Sorts people by their names in pinyin. Names without a letter come last. */
export function underLetters<Person extends Named>(people: Person[]): Lettered<Person>[] {
  const rows = people.map((person) => {
    const name = showName(person)
    return { name, row: { ...person, tagIndex: firstLetter(name) } }
  })
  const place = ({ row: { tagIndex } }: (typeof rows)[number]) => (tagIndex === '#' ? '~' : tagIndex)
  return rows
    .sort((a, b) => (place(a) === place(b) ? order.compare(a.name, b.name) : place(a) < place(b) ? -1 : 1))
    .map(({ row }) => row)
}
