import type { Dictionary } from '@/api/records/Dictionary'
import type { Choice } from '../catalogue/ChipRow'

/** Conditions of which at most one holds. */
export interface FilterSection {
  key: string
  label: string
  /** null for an entry that stands for no condition. */
  options: Choice<string | null>[]
}

/** The headings of a dictionary, each with the entries below it. */
export function filterSections(entries: readonly Dictionary[]): FilterSection[] {
  const headings = entries.filter(({ parentId }) => !parentId)
  if (!headings.length) return byValue(entries)
  return headings.map((heading) => {
    const key = textOf(heading) ?? heading.id
    const options = entries.filter(({ parentId }) => parentId === heading.id)
    return { key, label: heading.name ?? key, options: options.map(choiceOf) }
  })
}

/** A dictionary without headings: entries of one value are a section. */
function byValue(entries: readonly Dictionary[]): FilterSection[] {
  const values = new Set(entries.map(textOf))
  return [...values].flatMap((value) => {
    const options = entries.filter((entry) => textOf(entry) === value)
    return value ? { key: value, label: value, options: options.map(choiceOf) } : []
  })
}

const choiceOf = (entry: Dictionary): Choice<string | null> => {
  const value = textOf(entry)
  return { label: entry.name ?? value ?? '', value }
}

const textOf = ({ value }: Dictionary) => (value === null ? null : String(value))
