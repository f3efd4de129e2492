import type { CustomContainerComponentProps } from 'virtua'

/**
 * Holds the rows of a virtualizer, which by itself lets no tap through to them while they move and a little longer: in
 * a chat or an answer that grows that is nearly always.
 */
export const ListRows = ({ style, ...rest }: CustomContainerComponentProps) => (
  <div {...rest} style={{ ...style, pointerEvents: undefined }} />
)
