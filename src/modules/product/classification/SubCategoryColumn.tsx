import { useRef } from 'react'
import type { ProductCategory } from '@/api/records/shop/ProductCategory'
import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './SubCategoryColumn.module.css'

interface Props {
  categories: readonly ProductCategory[]
  selectedIndex: number
  /** Runs for each tap, also on the selected sub-category. */
  onTap: (index: number) => void
}

/**
 * Sub-categories in a column beside their products. A tapped one moves to the top, if the rest of the column is longer
 * than the screen.
 */
export function SubCategoryColumn({ categories, selectedIndex, onTap }: Props) {
  const strip = useRef<HTMLDivElement>(null)
  const choose = (index: number, { offsetTop }: HTMLElement) => {
    if (strip.current!.scrollHeight - offsetTop > innerHeight)
      strip.current!.scrollTo({ top: offsetTop, behavior: 'smooth' })
    onTap(index)
  }
  return (
    <TabStrip
      ref={strip}
      tabs={categories}
      index={selectedIndex}
      onTap={choose}
      upright
      className={styles.strip}
    >
      {({ name }) => <span>{name}</span>}
    </TabStrip>
  )
}
