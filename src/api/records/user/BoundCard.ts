import * as z from 'zod/mini'
import { orNull, text } from '../atoms'

/** A bank card, or an account at Alipay or WeChat, that the user has bound. */
export const BoundCard = z.object({
  id: text,
  accountNo: text,
  /** 1 debit card, 2 Alipay, else WeChat. */
  cardType: orNull(z.int()),
  bankCodeName: text,
  bankCodeIcon: text,
})
export type BoundCard = z.infer<typeof BoundCard>

/** A kind of card that can be bound: a bank, Alipay or WeChat. */
export const CardKind = z.object({ code: z.string(), name: z.string(), icon: z.string() })
export type CardKind = z.infer<typeof CardKind>
