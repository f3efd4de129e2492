import { NetworkPicture } from '@/core/views/NetworkPicture'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { nav } from '@/platform/navigation'
import styles from './ConfirmReceipt.module.css'

/** Asks the buyer to confirm that the goods have arrived. */
export const ConfirmReceipt = {
  /** Shows the picture of the goods. Answers true if the buyer confirms. */
  show: (image: string | undefined): Promise<boolean | undefined> =>
    nav.show<boolean>((close) => <Sheet image={image} onClose={close} />, { kind: 'sheet' }),
}

const Sheet = (props: { image: string | undefined; onClose: (isReceived?: boolean) => void }) => (
  <SheetFrame
    title="确认收到货了吗？"
    onClose={props.onClose}
    footer={<GradientButton onPress={() => props.onClose(true)}>确定</GradientButton>}
  >
    {props.image && <NetworkPicture src={props.image} className={styles.picture} />}
    <p className={styles.advice}>为了保障您的售后权益，请收到商品确认无误后再确认收货</p>
  </SheetFrame>
)
