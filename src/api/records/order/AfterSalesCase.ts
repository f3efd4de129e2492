import * as z from 'zod/mini'
import { id, listOf, needed, number, oneOf, orEmpty, text, time, whole } from '../atoms'
import { ParcelNews } from './ParcelNews'

/** Where a refund or return stands. */
export const RefundStatus = z.enum([
  'WAIT_FOR_BUSINESS_APPROVED',
  'WAIT_FOR_RETURN',
  'WAIT_FOR_BUSINESS_RECEIPT',
  'WAIT_FOR_SEND',
  'SHIPPED',
  'WAIT_FOR_PICKUP',
  'WAIT_FOR_RETURN_USER',
  'SUCCESS',
  'CLOSE',
  /**
   * A status that only a newer version of the application knows. The case is shown, and nothing can be done about it
   * here.
   */
  'UNKNOWN',
])
export type RefundStatus = z.infer<typeof RefundStatus>

/** What is returned or refunded of one line of an order; `id` is the line's. */
export const CaseLine = z.object({
  id,
  image: text,
  name: text,
  specs: text,
  quantity: whole,
  salesPrice: number,
  refundAmount: number,
  /** The points that the buyer gets back with this line. */
  refundIntegral: number,
})
export type CaseLine = z.infer<typeof CaseLine>

const Case = z.object({
  /** Empty while there is no case yet. */
  id,
  orderId: id,
  orderNo: id,
  /** REFUND, RETURN_REFUND, or empty until the buyer has chosen. */
  type: text,
  /** The code of a `CaseReason`. */
  reason: text,
  status: oneOf(RefundStatus.options, 'UNKNOWN', 'WAIT_FOR_BUSINESS_APPROVED'),
  createTime: time,
  /** The end of the present wait. */
  deadline: time,
  /** Shown as the server sends them. */
  successTime: text,
  closeTime: text,
  /** What was refunded in all. */
  applyOperateAmount: number,
  /** Whom the goods go back to. */
  returnName: text,
  returnMobile: text,
  returnAddress: text,
  /** The parcel that takes them there. */
  logisticsCompanyName: text,
  logisticsCode: text,
  queryTrackData: orEmpty(ParcelNews),
  itemList: listOf(CaseLine),
})

/** A refund or return: an after-sales case. */
export const AfterSalesCase: z.ZodMiniType<z.infer<typeof Case>> = z.pipe(
  // Its lines come under either of two names.
  z.transform((value: unknown) => {
    const { itemList, afsOrderItems } = Object(value)
    return itemList || !afsOrderItems ? value : { ...Object(value), itemList: afsOrderItems }
  }),
  Case,
)
export type AfterSalesCase = z.infer<typeof AfterSalesCase>

/** A code with its label: a reason for a return, or a logistics company. */
export const CaseReason = z.object({ value: needed, desc: text })
export type CaseReason = z.infer<typeof CaseReason>

/** Applies for a refund or return. */
export const CaseApplication = z.object({
  orderId: z.string(),
  itemIdList: z.array(z.string()),
  refundAmount: z.number(),
  type: z.enum(['REFUND', 'RETURN_REFUND']),
  reason: z.string(),
  images: z.array(z.string()),
  description: z.string(),
  templateId: z.null(),
  returnTemplateId: z.null(),
})
export type CaseApplication = z.infer<typeof CaseApplication>

/** What buyer, merchant or platform said about the returns of an order. */
export const NegotiationHistory = z.object({
  id,
  userName: text,
  userAvatarUrl: text,
  createTime: time,
  info: text,
})
export type NegotiationHistory = z.infer<typeof NegotiationHistory>
