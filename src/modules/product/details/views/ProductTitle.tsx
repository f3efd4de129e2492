import { observer } from 'mobx-react-lite'
import type { ProductDetails } from '@/api/records/shop/ProductDetails'
import { FormRow } from '@/design/form/FormRow'
import { TagLabel } from '@/design/tag/TagLabel'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { ProductDetailsController } from '../ProductDetailsController'
import trophy from '../pictures/product_trophy.svg'
import styles from './ProductTitle.module.css'

/** The product's name, its price reductions and the number of sold pieces. */
export const ProductTitle = observer(function ProductTitle({ product }: { product: ProductDetails }) {
  const { coupons } = useController(ProductDetailsController)
  const { rankingInfo, exhibitionPark } = product
  return (
    <section className={styles.card}>
      {coupons.length > 0 && (
        <div className={styles.coupons}>
          {coupons.map(({ id, descForClient }) => (
            <TagLabel key={id} color="var(--color-error)" background="rgb(254 36 66 / 8%)" radius={5}>
              {descForClient}
            </TagLabel>
          ))}
        </div>
      )}
      <h1>{product.name}</h1>
      <div className={styles.sales}>
        <p>{product.subTitle}</p>
        销量{product.sale}
      </div>
      {rankingInfo && rankingInfo.rank !== null && (
        <FormRow
          className={styles.ranking}
          leading={<img src={trophy} alt="" />}
          title={`「${rankingInfo.categoryName}热销榜」第${rankingInfo.rank}名`}
          arrow
          onPress={() => nav.to('/product/rankingList.dart', { categoryId: exhibitionPark.categoryId })}
        />
      )}
    </section>
  )
})
