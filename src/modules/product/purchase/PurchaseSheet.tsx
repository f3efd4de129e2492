import { MapPin, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { plainAmount } from '@/core/prices/amounts'
import { regionText } from '@/core/texts/regionText'
import { CountStepper } from '@/core/views/CountStepper'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import type { Purchase, Purpose } from './Purchase'
import styles from './PurchaseSheet.module.css'
import { skuPrice } from './skuPrice'

interface Props {
  purchase: Purchase
}

const CONFIRM: Record<Purpose, string> = {
  addCart: '添加购物车',
  editCart: '确定',
  pay: '立即购买',
}

/** The sheet for choosing what to buy; `onClose(true)` confirms the choice. */
export function PurchaseSheet(props: Props & { onClose: (isConfirmed?: boolean) => void }) {
  const { purchase, onClose } = props
  return (
    <div className={styles.sheet}>
      <header>
        <AddressRow purchase={purchase} />
        <button type="button" aria-label="关闭" className={styles.close} onClick={() => onClose()}>
          <Icon of={X} size={18} />
        </button>
      </header>
      <Card className={styles.card}>
        <Choice purchase={purchase} />
        <Count purchase={purchase} />
        <Specifications purchase={purchase} />
      </Card>
      <footer>
        <GradientButton onPress={async () => (await purchase.mayConfirm()) && onClose(true)}>
          {CONFIRM[purchase.purpose]}
        </GradientButton>
      </footer>
    </div>
  )
}

const AddressRow = observer(function AddressRow({ purchase: { delivery } }: Props) {
  const address = delivery.value
  return (
    <button type="button" className={styles.address} onClick={() => delivery.choose()}>
      <Icon of={MapPin} size={16} />
      <span>配送地址:{address ? regionText(address) + address.address : '点击添加地址'}</span>
    </button>
  )
})

const Choice = observer(function Choice({ purchase: { selectedSku, skuData } }: Props) {
  return (
    <div className={styles.choice}>
      <NetworkPicture src={selectedSku?.pic} className={styles.picture} />
      <div>
        <p className={styles.price}>
          ¥<b>{plainAmount(selectedSku ? skuPrice(selectedSku).amount : 0)}</b>
        </p>
        <p className={styles.promotion} data-promoted={skuData.isPromotion ? '' : undefined}>
          此商品购买后 <b>{skuData.isPromotion ? '享受' : '不享受'}</b> 推广达人红利
        </p>
      </div>
    </div>
  )
})

const Count = observer(function Count({ purchase }: Props) {
  return (
    <div className={styles.count}>
      数量
      <CountStepper
        count={purchase.count}
        onReduce={() => purchase.removePiece()}
        onAdd={() => purchase.addPiece()}
      />
    </div>
  )
})

const Specifications = observer(function Specifications({ purchase }: Props) {
  return (
    <div className={styles.specifications}>
      {purchase.skuData.skuList.map(({ name, list }) => (
        <section key={name} aria-label={name}>
          <h3>{name}</h3>
          {list.map((option) => (
            <button
              key={option}
              type="button"
              aria-pressed={purchase.selectedSpecs.get(name) === option}
              onClick={() => purchase.changeSku(name, option)}
            >
              {option}
            </button>
          ))}
        </section>
      ))}
    </div>
  )
})
