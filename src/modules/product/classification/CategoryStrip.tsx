import { useRef } from 'react'
import type { ProductCategory } from '@/api/records/shop/ProductCategory'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './CategoryStrip.module.css'

interface Props {
  categories: readonly ProductCategory[]
  selectedIndex: number
  /** Runs for each tap, also on the selected category. */
  onTap: (index: number) => void
}

/**
 * Categories as round pictures in a row. A tapped category moves to the start of the row, if the rest of the row is
 * longer than the screen.
 */
export function CategoryStrip({ categories, selectedIndex, onTap }: Props) {
  const strip = useRef<HTMLDivElement>(null)
  const choose = (index: number, { offsetLeft }: HTMLElement) => {
    const { scrollWidth, clientWidth } = strip.current!
    if (scrollWidth - offsetLeft > clientWidth)
      strip.current!.scrollTo({ left: offsetLeft, behavior: 'smooth' })
    onTap(index)
  }
  return (
    <TabStrip ref={strip} tabs={categories} index={selectedIndex} onTap={choose} className={styles.strip}>
      {({ name, image }) => (
        <>
          <NetworkPicture src={image} eager className={styles.picture} />
          <span>{name}</span>
        </>
      )}
    </TabStrip>
  )
}
