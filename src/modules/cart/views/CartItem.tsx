import { ChevronDown, Trash2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { plainAmount } from '@/core/prices/amounts'
import { CountStepper } from '@/core/views/CountStepper'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { PriceText } from '@/core/views/PriceText'
import { Radio } from '@/design/form/Radio'
import { Icon } from '@/design/icon/Icon'
import { SwipeRow } from '@/design/swipe/SwipeRow'
import { TagLabel } from '@/design/tag/TagLabel'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { CartController } from '../CartController'
import type { CartRow } from '../pairLines'
import styles from './card.module.css'

export const CartItem = observer(function CartItem({ row, isLast }: { row: CartRow; isLast: boolean }) {
  const cart = useController(CartController)
  const { item, line } = row
  const sku = item.skuStockList.find(({ id }) => id === item.productSkuId)
  return (
    <div className={styles.line} data-last={isLast ? '' : undefined}>
      <SwipeRow
        action={
          <button
            type="button"
            className={styles.remove}
            aria-label="删除"
            onClick={() => cart.removeLine(row)}
          >
            <Icon of={Trash2} size={22} />
          </button>
        }
      >
        <div className={styles.item}>
          <Radio selected={line.selected} onPress={() => cart.toggleLine(row)} label={`选择${item.name}`} />
          <button
            type="button"
            aria-label={item.name}
            onClick={() => nav.to('/product', { id: item.productId })}
          >
            <NetworkPicture src={item.image} eager className={styles.picture} />
          </button>
          <div className={styles.texts}>
            <h3>{item.name}</h3>
            {sku?.skus && (
              <TagLabel
                background="var(--color-page)"
                maxWidth={159}
                endIcon={<Icon of={ChevronDown} size={12} />}
                onPress={() => cart.editSku(row)}
              >
                {sku.skus}
              </TagLabel>
            )}
            <div className={styles.foot}>
              <PriceText className={styles.price}>{plainAmount(item.salesPrice)}</PriceText>
              <CountStepper
                count={line.quantity}
                onReduce={() => cart.changeQuantity(row, false)}
                onAdd={() => cart.changeQuantity(row)}
              />
            </div>
          </div>
        </div>
      </SwipeRow>
    </div>
  )
})
