import { shortId } from '../longId'
import type { Order } from './Orders'

const HOUR = 3600_000

/** Carriers, by the codes that parcels and returns are sent with. */
export const carriers = [
  { value: 'shunfeng', desc: '顺丰速运' },
  { value: 'yuantong', desc: '圆通速递' },
  { value: 'zhongtong', desc: '中通快递' },
  { value: 'yunda', desc: '韵达快递' },
  { value: 'jd', desc: '京东物流' },
  { value: 'ems', desc: '邮政EMS' },
]

interface TrackPoint {
  time: number
  status: string
  context: string
}

/** Which carrier takes an order, and under which number. */
export function waybillOf({ id, sentTime }: Order) {
  if (!sentTime) return
  const carrier = carriers[Number(shortId(id)) % 4]!
  return { carrier, number: `${carrier.value.slice(0, 2).toUpperCase()}${shortId(id).padStart(13, '8')}` }
}

/** What is known of an order's parcel by now, the latest first. */
export function trackOf(
  { sentTime, address, doneTime, status, originalStatus = status }: Order,
  now: number,
): TrackPoint[] {
  if (!sentTime) return []
  const [province = '', city = '', district = ''] = address.region.split(/[ ,]/)
  const way: [hours: number, status: string, context: string][] = [
    [0, '已发货', '商家已发货，包裹正在等待揽收'],
    [2, '揽收', '【金华市】快递员已揽收，电话 13900000010'],
    [9, '运输中', '【金华市】包裹已离开金华转运中心'],
    [22, '运输中', `【${city || province}】包裹已到达${city || province}转运中心`],
    [30, '派送中', `【${district || city}】快递员正在派送，电话 13900000011，请保持电话畅通`],
    originalStatus === 'WAIT_FOR_PICKUP'
      ? [34, '待取件', '包裹已到达驿站，请及时取件']
      : [34, '签收', '包裹已签收，感谢使用，期待再次为您服务'],
  ]
  return way
    .map(([hours, status, context]) => {
      // Whoever confirms early has had the parcel by then.
      const time = Math.min(sentTime + hours * HOUR, doneTime ?? Number.POSITIVE_INFINITY)
      return { time, status, context }
    })
    .filter(({ time }) => time <= now)
    .reverse()
}
