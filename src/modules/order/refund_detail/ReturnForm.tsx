/*
 * Shows where the goods have to go and lets the buyer enter the delivery company and the parcel's
 * number. Neither field has state of its own here: both live in RefundDetailController, whose
 * sendBack reads them when the button in the page's footer is pressed. The company comes from the
 * sheet that chooseCompany opens, the number from the input.
 */
import { MapPin } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { RefundDetailController } from './RefundDetailController'
import styles from './ReturnForm.module.css'

/** The address for returning the goods, and the fields for the parcel. */
export const ReturnForm = observer(function ReturnForm({ afs }: { afs: AfterSalesCase }) {
  const controller = useController(RefundDetailController)
  const { returnName, returnMobile, returnAddress } = afs
  return (
    <>
      <div className={styles.address}>
        <Icon of={MapPin} size={18} />
        <div>
          <p>{`收货人：${returnName}   ${returnMobile}`}</p>
          <p>{returnAddress}</p>
        </div>
      </div>
      <Card gap={18} className={styles.form}>
        <h2>物流信息</h2>
        <FormRow
          title="选择快递方式"
          value={controller.company?.desc ?? '请选择物流单号'}
          arrow
          onPress={() => controller.chooseCompany()}
        />
        <label>
          快递单号
          <input
            value={controller.waybill}
            placeholder="请输入物流单号"
            enterKeyHint="done"
            autoComplete="off"
            onChange={({ target }) => {
              // The input shows the controller's waybill, so without this assignment the typed
              // characters would not stay in the field.
              controller.waybill = target.value
            }}
          />
        </label>
      </Card>
    </>
  )
})
