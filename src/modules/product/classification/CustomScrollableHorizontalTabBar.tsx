import { useRef } from 'react'
import type { ProductCategoryModel } from '@/api/records/shop/ProductCategoryModel'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './CustomScrollableHorizontalTabBar.module.css'

interface Props {
  categories: readonly ProductCategoryModel[]
  selectedIndex: number
  /** Also for a tap on the selected one. */
  onTap: (index: number) => void
}

/** Categories as round pictures. A tapped one moves to the start of the row if more than a screen follows from there. */
export function CustomScrollableHorizontalTabBar({ categories, selectedIndex, onTap }: Props) {
  const strip = useRef<HTMLDivElement>(null)
  const choose = (index: number, { offsetLeft }: HTMLElement) => {
    const { scrollWidth, clientWidth } = strip.current!
    if (scrollWidth - offsetLeft > clientWidth)
      strip.current!.scrollTo({ left: offsetLeft, behavior: 'smooth' })
    onTap(index)
  }
  return (
    <div ref={strip} className={styles.strip} role="tablist" data-scroll-x>
      {categories.map(({ id, name, image }, index) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={index === selectedIndex}
          onClick={(event) => choose(index, event.currentTarget)}
        >
          <NetworkPicture src={image} eager className={styles.picture} />
          <span>{name}</span>
        </button>
      ))}
    </div>
  )
}
