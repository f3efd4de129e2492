import { ChevronDown, ChevronRight, LayoutList, MapPin, ShieldCheck } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode, SVGProps } from 'react'
import { deliveryText } from '@/core/texts/dates'
import { regionText } from '@/core/texts/regionText'
import { Icon } from '@/design/icon/Icon'
import { TagLabel } from '@/design/tag/TagLabel'
import { Divider } from '@/design/text/Divider'
import { useController } from '@/platform/registry'
import { ProductDetailsController } from '../ProductDetailsController'
import { GuaranteeDialog } from './GuaranteeDialog'
import styles from './ProductRows.module.css'

/** The rows for the chosen SKU, the delivery address and the shop's promises. */
export function ProductRows() {
  return (
    <section className={styles.card}>
      <SpecificationRow />
      <Divider />
      <AddressRow />
      <Divider />
      <GuaranteeRow />
    </section>
  )
}

const SpecificationRow = observer(function SpecificationRow() {
  const controller = useController(ProductDetailsController)
  const chosen = controller.selectedSku?.specs.map(({ value }) => value).join(',')
  return (
    <Row icon={LayoutList} onPress={() => controller.isOnSale && void controller.openPurchase(false)}>
      <TagLabel
        background="var(--color-page)"
        color="var(--color-title)"
        maxWidth={175}
        endIcon={<Icon of={ChevronDown} size={12} />}
      >
        {chosen || '请选择'}
      </TagLabel>
    </Row>
  )
})

const AddressRow = observer(function AddressRow() {
  const controller = useController(ProductDetailsController)
  const address = controller.delivery.value
  return (
    <Row icon={MapPin} onPress={() => controller.chooseAddress()}>
      {address ? (
        <>
          <p>{regionText(address) + address.address}</p>
          <p className={styles.delivery}>今日23:59:59下单，预计{deliveryText()}</p>
        </>
      ) : (
        '请选择地址'
      )}
    </Row>
  )
})

const GuaranteeRow = observer(function GuaranteeRow() {
  const { guaranteeList } = useController(ProductDetailsController)
  return (
    <Row icon={ShieldCheck} onPress={() => GuaranteeDialog.show(guaranteeList)}>
      <p>
        <b className={styles.promise}>安心购</b>
        {guaranteeList.map(({ title }) => title).join('·')}
      </p>
    </Row>
  )
})

interface RowProps {
  icon: ComponentType<SVGProps<SVGSVGElement>>
  onPress: () => void
  children: ReactNode
}

const Row = ({ icon, onPress, children }: RowProps) => (
  <button type="button" className={styles.row} onClick={onPress}>
    <Icon of={icon} size={18} weight={1.6} />
    <div>{children}</div>
    <Icon of={ChevronRight} size={16} className={styles.arrow} />
  </button>
)
