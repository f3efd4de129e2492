/*
 * Turns the lines of a refund or return into product rows with a divider before each but the
 * first. The price shown is that of the whole line, not of one piece.
 */
import { Fragment } from 'react'
import type { CaseLine } from '@/api/records/order/AfterSalesCase'
import { fixedAmount, totalOf } from '@/core/prices/amounts'
import { Divider } from '@/design/text/Divider'
import { OrderProductRow } from './OrderProductRow'

interface Props {
  /**
   * Each id serves as a React key, so it must be unique among the lines.
   */
  lines: CaseLine[]
  /** The sign before the number of pieces. */
  times: '*' | 'x'
  onPress?: () => void
}

/** The products that a refund or return concerns. */
export const CaseLines = ({ lines, times, onPress }: Props) =>
  lines.map(({ id, name, image, specs, quantity, salesPrice }, i) => (
    <Fragment key={id}>
      {i > 0 && <Divider />}
      <OrderProductRow
        name={name}
        image={image}
        specs={`${specs}${times}${quantity}`}
        price={fixedAmount(totalOf(salesPrice, quantity))}
        onPress={onPress}
      />
    </Fragment>
  ))
