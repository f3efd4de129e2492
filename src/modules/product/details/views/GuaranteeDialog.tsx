import { BadgeCheck, PackageCheck, Zap } from 'lucide-react'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import type { Guarantee } from '../ProductDetailsController'
import styles from './GuaranteeDialog.module.css'

const ICONS = { 3: BadgeCheck, 6: Zap, 7: PackageCheck }

/** Explains the shop's promises for a product. */
export const GuaranteeDialog = {
  show: (guaranteeList: Guarantee[]) =>
    nav.show<void>((close) => <Sheet guaranteeList={guaranteeList} onClose={close} />, {
      kind: 'sheet',
      dismissible: false,
    }),
}

const Sheet = (props: { guaranteeList: Guarantee[]; onClose: () => void }) => (
  <SheetFrame
    title="服务说明"
    height={0.45}
    onClose={props.onClose}
    footer={<GradientButton onPress={() => props.onClose()}>确定</GradientButton>}
  >
    {props.guaranteeList.map(({ tag, title, content }) => (
      <section key={tag} className={styles.promise}>
        <Icon of={ICONS[tag]} size={20} weight={1.8} />
        <div>
          <h3>{title}</h3>
          <p>{content}</p>
        </div>
      </section>
    ))}
  </SheetFrame>
)
