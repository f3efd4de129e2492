import type { Dictionary } from '@/api/records/Dictionary'
import type { Choice } from '../catalogue/ChipRow'

/** A group of conditions of which the user can choose one. */
export interface FilterSection {
  key: string
  label: string
  /** The conditions. The one with the value null means "no condition". */
  options: Choice<string | null>[]
}

/** Turns a dictionary into sections: each heading with the entries below it. */
export function filterSections(entries: readonly Dictionary[]): FilterSection[] {
  const headings = entries.filter(({ parentId }) => !parentId)
  if (!headings.length) return byValue(entries)
  return headings.map((heading) => {
    const key = textOf(heading) ?? heading.id
    const options = entries.filter(({ parentId }) => parentId === heading.id)
    return { key, label: heading.name ?? key, options: options.map(choiceOf) }
  })
}

/** The sections of a dictionary without headings: entries with the same value form one. */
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
