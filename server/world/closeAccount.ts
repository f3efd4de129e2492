import type { OrderState } from '@/api/records/order/OrderState'
import { Refusal } from './Refusal'
import type { World } from './World'

const GOING_ON: OrderState[] = [
  'WAIT_FOR_PAY',
  'WAIT_FOR_SEND',
  'PARTIAL_DELIVERY',
  'SHIPPED',
  'WAIT_FOR_PICKUP',
  'EXCHANGE_IN_PROGRESS',
]

/**
 * Closes an account for good. That is refused while anything is still open, such as an order; the message names the
 * first such thing.
 */
export function closeAccount({ mall, members, bankCards, accounts }: World, userId: string) {
  const isInCase = mall.afterSales.of(userId).some(({ endTime }) => !endTime)
  if (isInCase) throw new Refusal('您还有正在处理的售后，请完成后再申请注销')
  const isBuying = mall.orders.of(userId).some(({ status }) => GOING_ON.includes(status))
  if (isBuying) throw new Refusal('您还有未完成的订单，请完成后再申请注销')
  if (members.balanceOf(userId)) throw new Refusal('您的账户余额尚未结清，请结清后再申请注销')
  if (bankCards.of(userId).length) throw new Refusal('您还绑定着银行卡，请解除绑定后再申请注销')
  accounts.remove(userId)
}
