import { totalOf } from '@/core/prices/amounts'

interface Line {
  realAmount: number | null
  salesPrice: number
  quantity: number
}

/** What was paid for a line of an order. Where the server doesn't tell, nothing has reduced its price. */
export const paidFor = ({ realAmount, salesPrice, quantity }: Line) =>
  realAmount ?? totalOf(salesPrice, quantity)
