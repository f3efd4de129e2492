import { FormBanner } from '@/design/form/FormBanner'
import { CopyButton } from './CopyButton'

/** The row with an order's number, which can be copied. */
export const OrderNumber = ({ children: orderNo }: { children: string }) => (
  <FormBanner title="订单编号" value={orderNo} trailing={<CopyButton text={orderNo}>·复制</CopyButton>} />
)
