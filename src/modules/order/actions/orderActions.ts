import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import { isRefusal } from '@/api/isRefusal'
import type { ListedOrder } from '@/api/records/order/ListedOrder'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { nav, type OpenPage } from '@/platform/navigation'
import { ALL_TABS, orderChanges } from '../orderChanges'
import { ConfirmReceipt } from './ConfirmReceipt'
import { openRefundForm } from './openRefundForm'
import { isPast, type OrderButton, orderButtons } from './orderButtons'

interface Work {
  /** Asks the buyer to confirm the action, if that is necessary. */
  ask?: () => Promise<boolean | undefined>
  run: () => Promise<unknown>
  done: string
  /** The tabs of the order list that have to load again afterwards: see `orderChanges`. */
  tabs?: number[]
  /** What helps if the server says no. The user is reading its reason. */
  refused?: () => Promise<unknown>
}

const busy = new Set<string>()

/**
 * Carries out an action, tells the user the result and makes the open pages load the order again. While an action on an
 * order is running, further taps do nothing. Answers whether the action was done.
 */
async function act({ id }: ListedOrder, { ask, run, done, tabs, refused }: Work): Promise<boolean> {
  if (busy.has(id)) return false
  busy.add(id)
  try {
    if (ask && !(await ask())) return false
    await run()
    toast(done)
    if (tabs) orderChanges.tell(...tabs)
    return true
  } catch (error) {
    if (!(error instanceof HttpFailure)) throw error
    // The order has changed since this phone loaded it: by time, on another phone, or by this action, if only its
    // answer was lost.
    orderChanges.tell(...ALL_TABS)
    if (isRefusal(error)) await refused?.()
    return false
  } finally {
    busy.delete(id)
  }
}

/**
 * The seller has to agree first, as after a part was sent. Unless there is nothing left to refund: the order may have
 * been refunded already, by an earlier tap whose answer got lost, or on another phone.
 */
async function applyForRefund(id: string, page?: OpenPage) {
  const order = await Apis.orderInfoDetails({ id })
  // The user may have gone on meanwhile.
  if (nav.top === page && orderButtons(order).includes('refund')) void openRefundForm(order, 'REFUND')
}

/** What the buttons of an order do. */
export const orderActions = {
  cancel: (order) =>
    act(order, {
      ask: () =>
        askToConfirm({
          title: '确认取消订单？',
          message: '取消之后订单无法恢复，请慎重考虑',
        }),
      run: () => Apis.orderInfoCancel({ id: order.id }),
      done: '取消成功!',
      tabs: [0, 1],
    }),

  pay: ({ id }) => nav.to('/order/detail', { id }),

  remind: (order) =>
    act(order, { run: () => Apis.orderInfoPromptDelivery({ id: order.id }), done: '催促成功!' }),

  refund: async (order) => {
    if (isPast(order.expireTime)) return openRefundForm(order, 'REFUND')
    const { top } = nav
    await act(order, {
      ask: () => askToConfirm({ message: '退款成功将立即到账，是否退款？' }),
      run: () => Apis.afsInfoQuick({ orderId: order.id }),
      done: '退款成功',
      tabs: [0, 2],
      refused: () => applyForRefund(order.id, top),
    })
  },

  track: ({ id, itemList }) => nav.to('/order/logistics', { orderId: id, image: itemList[0]?.image ?? '' }),

  receive: (order) =>
    act(order, {
      ask: () => ConfirmReceipt.show(order.itemList[0]?.image),
      run: () => Apis.orderInfoReceipt({ id: order.id }),
      done: '确认收货成功!',
      tabs: [0, 3, 4],
    }),

  evaluate: (model) => nav.to('/evaluation', { model }),

  remove: (order) =>
    act(order, {
      ask: () =>
        askToConfirm({
          title: '确认删除订单？',
          message: '删除之后订单无法恢复，请慎重考虑',
        }),
      run: () => Apis.orderInfoDelete({ id: order.id }),
      done: '删除成功!',
      tabs: [0],
    }),
} satisfies Record<OrderButton | 'remove', (order: ListedOrder) => Promise<unknown>>
