import { useLayoutEffect, useRef } from 'react'
import styles from './TabBar.module.css'
import { TabStrip } from './TabStrip'

interface Props {
  labels: readonly string[]
  index: number
  onChange: (index: number) => void
  /** Tabs as wide as their labels, in a row that scrolls; else they share the width. */
  scrollable?: boolean
  className?: string
}

/** Tabs over a page, with a mark that stretches on its way from one to the next. */
export function TabBar({ labels, index, onChange, scrollable, className }: Props) {
  const bar = useRef<HTMLDivElement>(null)
  const mark = useRef<HTMLElement>(null)
  const before = useRef(index)

  // biome-ignore lint/correctness/useExhaustiveDependencies: other labels move the mark too
  useLayoutEffect(() => {
    const row = bar.current!
    const place = () => {
      const label = row.querySelectorAll('span')[index]
      if (!label) return
      const { offsetLeft, offsetWidth } = label
      mark.current!.style.left = `${offsetLeft}px`
      mark.current!.style.right = `${row.clientWidth - offsetLeft - offsetWidth}px`
      row.scrollTo({ left: offsetLeft + offsetWidth / 2 - row.clientWidth / 2, behavior: 'smooth' })
    }
    mark.current!.dataset.to = index > before.current ? 'right' : 'left'
    before.current = index
    place()
    const observer = new ResizeObserver(place)
    observer.observe(row)
    return () => observer.disconnect()
  }, [index, labels.join()])

  return (
    <TabStrip
      ref={bar}
      tabs={labels}
      index={index}
      onTap={onChange}
      mark={<i ref={mark} className={styles.mark} />}
      className={[styles.bar, scrollable && styles.scrollable, className].filter(Boolean).join(' ')}
    >
      {(label) => <span data-text={label}>{label}</span>}
    </TabStrip>
  )
}
