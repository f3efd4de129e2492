import { useLayoutEffect, useRef } from 'react'
import styles from './XTabBar.module.css'

interface Props {
  labels: readonly string[]
  index: number
  onChange: (index: number) => void
  /** Tabs as wide as their labels, in a row that scrolls; else they share the width. */
  scrollable?: boolean
  className?: string
}

/** Tabs over a page, with a mark that stretches on its way from one to the next. */
export function XTabBar({ labels, index, onChange, scrollable, className }: Props) {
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
    <div
      ref={bar}
      data-scroll-x
      role="tablist"
      className={className ? `${styles.bar} ${className}` : styles.bar}
      data-scrollable={scrollable ? '' : undefined}
    >
      {labels.map((label, i) => (
        <button key={label} type="button" role="tab" aria-selected={i === index} onClick={() => onChange(i)}>
          <span data-text={label}>{label}</span>
        </button>
      ))}
      <i ref={mark} className={styles.mark} />
    </div>
  )
}
