import { type ReactNode, useContext, useRef } from 'react'
import { ScrollerContext } from '@/design/refresh/ScrollerContext'
import styles from './PinnedSection.module.css'

interface Props {
  /** Stays at the top while the rest scrolls under it. A tap on it scrolls back to the start of the section. */
  strip: ReactNode
  children: ReactNode
}

export function PinnedSection({ strip, children }: Props) {
  const scroller = useContext(ScrollerContext)
  const section = useRef<HTMLElement>(null)
  const backToStart = () => {
    const area = scroller.current!
    const above = area.getBoundingClientRect().top - section.current!.getBoundingClientRect().top
    if (above > 0) area.scrollTop -= above
  }
  return (
    <section ref={section} className={styles.section}>
      <div className={styles.strip} onClick={backToStart}>
        {strip}
      </div>
      {children}
    </section>
  )
}
