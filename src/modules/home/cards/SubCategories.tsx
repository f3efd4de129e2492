import type { ProductCategory } from '@/api/records/shop/ProductCategory'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './SubCategories.module.css'
import { SwipePages } from './SwipePages'

interface Props {
  categories: readonly ProductCategory[]
  onTap: (category: ProductCategory) => void
}

const COLUMNS = 5
const PAGE = 10

/** The sub-categories of a category tab, ten to a page. */
export function SubCategories({ categories, onTap }: Props) {
  if (!categories.length) return null
  return (
    <div className={styles.box} data-rows={categories.length > COLUMNS ? 2 : 1}>
      <SwipePages count={Math.ceil(categories.length / PAGE)} className={styles.pages}>
        {(page) => (
          <div className={styles.grid}>
            {categories.slice(page * PAGE, (page + 1) * PAGE).map((category) => (
              <button key={category.id} type="button" onClick={() => onTap(category)}>
                <NetworkPicture src={category.image} eager className={styles.picture} />
                <span>{category.name}</span>
              </button>
            ))}
          </div>
        )}
      </SwipePages>
    </div>
  )
}
