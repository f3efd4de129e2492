import { clipboard } from '@/platform/clipboard/clipboard'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { Helper } from '@/x_app_design/overlay/Helper'
import styles from './OrderNumber.module.css'

/** The row with an order's number, which can be copied. */
export function OrderNumber({ children: orderNo }: { children: string }) {
  const copy = async () => {
    await clipboard.write(orderNo)
    Helper.toast('复制成功')
  }
  return (
    <XFormBanner
      title="订单编号"
      value={orderNo}
      trailing={
        <button type="button" className={styles.copy} onClick={copy}>
          ·复制
        </button>
      }
    />
  )
}
