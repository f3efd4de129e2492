import type { ReactNode, Ref } from 'react'

interface Props<T> {
  tabs: readonly T[]
  index: number
  /** Runs for each tap on a tab, also on the chosen one. */
  onTap: (index: number, tab: HTMLElement) => void
  /** What a tab shows. */
  children: (tab: T, index: number) => ReactNode
  /** Tabs one below the other; else they lie in a row, which scrolls if it must. */
  upright?: boolean
  /** Drawn behind the last tab, as a mark that moves. */
  mark?: ReactNode
  ref?: Ref<HTMLDivElement>
  className?: string
}

/** Tabs of any look. */
export function TabStrip<T>({ tabs, index, onTap, children, upright, mark, ref, className }: Props<T>) {
  return (
    <div ref={ref} className={className} role="tablist" data-scroll-x={upright ? undefined : ''}>
      {tabs.map((tab, at) => (
        <button
          key={at}
          type="button"
          role="tab"
          aria-selected={at === index}
          onClick={(event) => onTap(at, event.currentTarget)}
        >
          {children(tab, at)}
        </button>
      ))}
      {mark}
    </div>
  )
}
