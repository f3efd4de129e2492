import * as z from 'zod/mini'
import { orNull, text } from '../atoms'

/** A bank card, or an account at Alipay or WeChat, that the user has bound. */
export const BankCardModel = z.object({
  id: text,
  accountNo: text,
  /** 1 debit card, 2 Alipay, else WeChat. */
  cardType: orNull(z.int()),
  bankCodeName: text,
  bankCodeIcon: text,
})
export type BankCardModel = z.infer<typeof BankCardModel>

/** A kind of card that can be bound: a bank, Alipay or WeChat. */
export const BankCardCodesModel = z.object({ code: z.string(), name: z.string(), icon: z.string() })
export type BankCardCodesModel = z.infer<typeof BankCardCodesModel>
