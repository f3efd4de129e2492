import { useEffect, useLayoutEffect, useRef } from 'react'
import styles from './TabBar.module.css'

interface Props {
  tabs: string[]
  selected: number
  /** Also for a tap on the selected tab. */
  onSelect: (index: number) => void
  className?: string
}

/** A row of tabs with a line under the selected one; more than fit can be scrolled. */
export function TabBar({ tabs, selected, onSelect, className }: Props) {
  const bar = useRef<HTMLDivElement>(null)
  const line = useRef<HTMLSpanElement>(null)
  const texts = tabs.join()
  // biome-ignore lint/correctness/useExhaustiveDependencies: other texts are wider or narrower
  useLayoutEffect(() => {
    const text = bar.current!.children[selected]?.firstElementChild as HTMLElement | undefined
    line.current!.style.left = `${text?.offsetLeft ?? 0}px`
    line.current!.style.width = `${text?.offsetWidth ?? 0}px`
  }, [selected, texts])
  useEffect(() => {
    const tab = bar.current!.children[selected] as HTMLElement | undefined
    if (!tab) return
    // Not `scrollIntoView`: the pages around the row would move too.
    const left = tab.offsetLeft - (bar.current!.clientWidth - tab.offsetWidth) / 2
    bar.current!.scrollTo({ left, behavior: 'smooth' })
  }, [selected])
  return (
    <div
      ref={bar}
      className={className ? `${styles.bar} ${className}` : styles.bar}
      role="tablist"
      data-scroll-x
    >
      {tabs.map((text, i) => (
        <button key={i} type="button" role="tab" aria-selected={i === selected} onClick={() => onSelect(i)}>
          <span>{text}</span>
        </button>
      ))}
      <span ref={line} className={styles.line} />
    </div>
  )
}
