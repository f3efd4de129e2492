import { totalOf } from '@/core/prices/amounts'

interface Line {
  realAmount: number | null
  salesPrice: number
  quantity: number
}

/** What was paid for a line of an order. Where the server doesn't tell, it is the price of its pieces. */
export const paidFor = ({ realAmount, salesPrice, quantity }: Line) =>
  realAmount ?? totalOf(salesPrice, quantity)
