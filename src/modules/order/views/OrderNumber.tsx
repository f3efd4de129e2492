import { FormBanner } from '@/design/form/FormBanner'
import { CopyButton } from './CopyButton'

/** A row with an order's number and a button to copy it. */
export const OrderNumber = ({ children: orderNo }: { children: string }) => (
  <FormBanner title="订单编号" value={orderNo} trailing={<CopyButton text={orderNo}>·复制</CopyButton>} />
)
