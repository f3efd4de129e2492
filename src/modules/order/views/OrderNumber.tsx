import { FormRow } from '@/design/form/FormRow'
import { CopyButton } from './CopyButton'

/** A row with an order's number and a button to copy it. */
export const OrderNumber = ({ children: orderNo }: { children: string }) => (
  <FormRow title="订单编号" value={orderNo} trailing={<CopyButton text={orderNo}>·复制</CopyButton>} />
)
