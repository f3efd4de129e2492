import { type ReactNode, useEffect, useState } from 'react'
import { drawNextFrame } from './drawNextFrame'

interface Props {
  children: ReactNode
  /** Keeps the place until then. */
  waiting?: ReactNode
}

/**
 * Draws a part of a large page one frame after what is around it. Drawn together, they would hold up a slow phone for
 * so long that one notices.
 */
export function NextFrame({ children, waiting }: Props) {
  const [isDue, setDue] = useState(false)
  useEffect(() => drawNextFrame(() => setDue(true)), [])
  return isDue ? children : waiting
}
