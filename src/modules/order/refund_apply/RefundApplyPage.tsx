import { observer } from 'mobx-react-lite'
import { fixedAmount } from '@/core/prices/amounts'
import { FormMediaView } from '@/core/views/FormMediaView'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { Cards } from '@/design/form/Cards'
import { FormRow } from '@/design/form/FormRow'
import { TextArea } from '@/design/form/TextArea'
import { PageFrame } from '@/design/page/PageFrame'
import { Divider } from '@/design/text/Divider'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CaseLines } from '../views/CaseLines'
import { RefundApplyController, type ServiceType } from './RefundApplyController'
import styles from './RefundApplyPage.module.css'

const RefundApplyPage = observer(function RefundApplyPage() {
  const controller = useController(RefundApplyController)
  const hasType = controller.type !== null
  return (
    <PageFrame
      title="申请退款"
      padding={[6, 12, 20, 12]}
      footer={hasType && <GradientButton onPress={() => controller.submit()}>提交</GradientButton>}
    >
      <Cards>
        <Card gap={15}>
          <CaseLines lines={controller.afs.itemList} times="*" />
          {hasType && <Reason />}
        </Card>
        {hasType ? <Evidence /> : <Services />}
      </Cards>
    </PageFrame>
  )
})

const Required = ({ children }: { children: string }) => (
  <>
    {children}
    <b className={styles.required}>* </b>
  </>
)

const Reason = observer(function Reason() {
  const controller = useController(RefundApplyController)
  const amount = fixedAmount(controller.refundAmount)
  return (
    <>
      <Divider />
      <FormRow
        title={<Required>退款原因</Required>}
        value={controller.reason?.desc ?? '请选择退款原因'}
        arrow
        onPress={() => controller.chooseReason()}
      />
      <FormRow title={<Required>退款金额</Required>} value={`¥${amount}`} />
      <p
        className={styles.note}
      >{`不可修改，最多¥${amount}元，含发货运费${fixedAmount(controller.postage)}`}</p>
    </>
  )
})

const services: { type: ServiceType; title: string; hint: string }[] = [
  {
    type: 'REFUND',
    title: '我要退款（无需退货）',
    hint: '没收到货，或与卖家协商不用退货只退款',
  },
  { type: 'RETURN_REFUND', title: '我要退款退货', hint: '已收到货，需要退还收到的货物' },
]

function Services() {
  const controller = useController(RefundApplyController)
  return (
    <Card className={styles.services}>
      <h2>选择服务类型</h2>
      {services.map(({ type, title, hint }) => (
        <button
          key={type}
          type="button"
          onClick={() => {
            controller.type = type
          }}
        >
          <b>{title}</b>
          {hint}
        </button>
      ))}
    </Card>
  )
}

const Evidence = observer(function Evidence() {
  const controller = useController(RefundApplyController)
  return (
    <Card gap={15} className={styles.evidence}>
      <h2>上传描述和凭证</h2>
      <TextArea
        rows={4}
        value={controller.description}
        placeholder="上传有助处理退款"
        onChange={(text) => {
          controller.description = text
        }}
      />
      <FormMediaView of={controller.media} limit={6} caption={'添加图片\n(最多6张)'} addAt="start" />
    </Card>
  )
})

export default definePage<'/order/refund_apply'>({
  bind: ({ model }) => lazyPut(RefundApplyController, () => new RefundApplyController(model)),
  view: RefundApplyPage,
})
