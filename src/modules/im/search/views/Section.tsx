import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import { PREVIEWED } from '../CommonSearchController'
import styles from './Section.module.css'

interface Props<T> {
  title: string
  items: T[]
  children: (item: T, at: number) => ReactNode
  /** Opens the whole list. With it, only the first results are shown here. */
  onMore?: () => void
}

/** The results of one kind, with a heading. */
export function Section<T>({ title, items, children, onMore }: Props<T>) {
  if (items.length === 0) return null
  const hasMore = onMore && items.length > PREVIEWED
  return (
    <section>
      <SectionHeader title={title} onMore={hasMore ? onMore : undefined} />
      {(hasMore ? items.slice(0, PREVIEWED) : items).map(children)}
    </section>
  )
}

export const SectionHeader = ({ title, onMore }: Pick<Props<unknown>, 'title' | 'onMore'>) => (
  <header className={styles.header}>
    <h2>{title}</h2>
    {onMore && (
      <button type="button" onClick={onMore}>
        更多
        <Icon of={ChevronRight} size={16} />
      </button>
    )}
  </header>
)
