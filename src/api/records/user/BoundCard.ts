import * as z from 'zod/mini'
import { id, needed, text, wholeAmount } from '../atoms'

/** A bank card, or an account at Alipay or WeChat, that the user has bound. */
export const BoundCard = z.object({
  id,
  accountNo: text,
  /** 1 debit card, 2 Alipay, else WeChat. */
  cardType: wholeAmount,
  bankCodeName: text,
  bankCodeIcon: text,
})
export type BoundCard = z.infer<typeof BoundCard>

/** A kind of card that can be bound: a bank, Alipay or WeChat. */
export const CardKind = z.object({ code: needed, name: text, icon: text })
export type CardKind = z.infer<typeof CardKind>
