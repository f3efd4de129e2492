/*
 * Lets buyers open, follow, cancel and send back after-sales cases, and turns cases and their
 * notes into what the application shows. The routes look up an order or a case with the caller's
 * id, hand the change to `mall.afterSales` or `mall.orders`, and build answers with `caseView` and
 * `noteView`. Amounts are kept in fen and become yuan only in the view. `caseView` also serves the
 * order views, so a change to its fields shows there too.
 */
import * as z from 'zod/mini'
import { CaseApplication } from '@/api/records/order/AfterSalesCase'
import { type Case, type Note, reasons } from '../../world/mall/AfterSales'
import { carriers } from '../../world/mall/parcels'
import { total } from '../../world/mall/Quote'
import type { World } from '../../world/World'
import { writeTime } from '../../world/writeTime'
import { id, line, pageOf, paging } from '../inputs'
import { nothing, openRoute, route } from '../route'
import { goodsPicture, skuText, yuan, zonedTime } from './views'

export function caseView(one: Case, { mall }: World) {
  const refundFen = mall.afterSales.refundFen(one)
  // Whatever the refund holds beyond the paid amounts of the lines is postage. With lines of 3000
  // and 2000 fen and a refund of 5800, it is 800, and the first line shows 3800.
  const postageFen = refundFen - total(one.lines, 'payFen')
  // A case has one end time, and its status decides whether that shows as success or as closing. A
  // case still running leaves both fields empty.
  const end = one.endTime ? writeTime(one.endTime) : ''
  return {
    id: one.id,
    orderId: BigInt(one.order.id),
    orderNo: one.order.orderNo,
    type: one.type,
    reason: one.reason,
    status: one.status,
    createTime: zonedTime(one.createTime),
    deadline: zonedTime(one.deadline),
    successTime: one.status === 'SUCCESS' ? end : '',
    closeTime: one.status === 'CLOSE' ? end : '',
    applyOperateAmount: yuan(refundFen),
    returnName: '萤伴售后中心',
    returnMobile: '4008000000',
    returnAddress: '浙江省金华市义乌市商城大道188号3号仓',
    logisticsCompanyName: carriers.find(({ value }) => value === one.carrier)?.desc ?? '',
    logisticsCode: one.waybill ?? '',
    queryTrackData: { status: one.track ? '运输中' : '', context: one.track ?? '' },
    itemList: one.lines.map((line, i) => ({
      id: line.id,
      image: goodsPicture(line.product, line.sku),
      name: line.product.goods.seed.name,
      specs: skuText(line.sku),
      quantity: line.quantity,
      salesPrice: yuan(line.sku.priceFen),
      // The page adds the lines up, so the postage is in the first line only.
      refundAmount: yuan(line.payFen + (i ? 0 : postageFen)),
      refundIntegral: line.pointsFen,
    })),
  }
}

function noteView({ id, userId, time, text }: Note, { accounts }: World) {
  const user = userId ? accounts.get(userId) : undefined
  return {
    id,
    userName: user?.nickName ?? '商家',
    userAvatarUrl: user?.avatarUrl ?? '/media/park/1017-logo.svg',
    createTime: zonedTime(time),
    info: text,
  }
}

/**
 * `id` turns a number into text, so the ids that reach the handlers can be compared with `===`, as
 * the history route does with `order.id`.
 */
const caseInput = z.object({ afsId: id })

export const afterSalesRoutes = [
  openRoute('GET /app/afs/info/reasonList', nothing, () => reasons),

  route('POST /app/afs/info/apply', CaseApplication, ({ user, input, world: { mall } }) => {
    // The order is found first, under the caller's own id, and `apply` works on that order. The
    // answer is just the id of the new case.
    const order = mall.orders.get(user.id, input.orderId)
    return mall.afterSales.apply(order, input.itemIdList, input).id
  }),

  route('GET /app/afs/info/quick', z.object({ orderId: id }), ({ user, input, world: { mall } }) => {
    // Refunds the order as a whole through `mall.orders`: there is no choice of lines and no
    // reason, and the route returns nothing.
    mall.orders.refund(mall.orders.get(user.id, input.orderId))
  }),

  route('GET /app/afs/info/details', caseInput, ({ user, input, world }) =>
    caseView(world.mall.afterSales.get(user.id, input.afsId), world),
  ),

  route('GET /app/afs/info/search', z.object(paging), ({ user, input, world }) =>
    pageOf(
      world.mall.afterSales.of(user.id).map((one) => caseView(one, world)),
      input,
    ),
  ),

  route('GET /app/afs/info/cancel', caseInput, ({ user, input, world: { mall } }) => {
    mall.afterSales.cancel(mall.afterSales.get(user.id, input.afsId))
    return true
  }),

  route(
    'POST /app/afs/info/return',
    z.object({ afsId: id, logisticsCompany: line, logisticsCode: line }),
    ({ user, input, world: { mall } }) => {
      // The goods travel back under the carrier and waybill given here. `caseView` finds a
      // carrier's name by its `value`, and one that isn't in `carriers` shows without a name.
      const one = mall.afterSales.get(user.id, input.afsId)
      mall.afterSales.sendBack(one, input.logisticsCompany, input.logisticsCode)
    },
  ),

  route('GET /app/afs/info/negotiateHistory', z.object({ orderId: id }), ({ user, input, world }) =>
    world.mall.afterSales
      .of(user.id)
      .filter(({ order }) => order.id === input.orderId)
      .flatMap(({ notes }) => notes)
      .sort((a, b) => b.time - a.time)
      .map((note) => noteView(note, world)),
  ),
]
