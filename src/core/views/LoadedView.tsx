import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { FailedView } from './FailedView'

interface Props<T> {
  /** A `Loaded`, or a `PagedList` with its first items. */
  of: { readonly value: T | null; readonly failure: unknown; reload(): Promise<unknown> }
  /** Shows while the content is loading. */
  waiting: ReactNode
  /** Replaces `of.reload()` if another try has to do more. */
  onRetry?: () => unknown
  /** Draws the loaded value. It is called for an empty list too, which is then known to be empty. */
  children: (value: T) => ReactNode
}

/** Shows `waiting` while something loads, then its content, or a button to try again if it has failed. */
export const LoadedView = observer(function LoadedView<T>({ of, waiting, onRetry, children }: Props<T>) {
  if (of.value !== null) return children(of.value)
  if (of.failure !== null) return <FailedView failure={of.failure} onRetry={onRetry ?? (() => of.reload())} />
  return waiting
})
