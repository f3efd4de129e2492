import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { FailedView } from './FailedView'

interface Props<T> {
  /** A `Loaded`, or a `PagedList` with its first items. */
  of: { readonly value: T | null; readonly failure: unknown; reload(): Promise<unknown> }
  /** Holds the place of what is on its way. */
  waiting: ReactNode
  /** Where another try is more than `of.reload()`. */
  onRetry?: () => unknown
  /** Draws what is there; also an empty list, which is then known to be empty. */
  children: (value: T) => ReactNode
}

/** What has been loaded; until it is there its place, or why it isn't and another try. */
export const LoadedView = observer(function LoadedView<T>({ of, waiting, onRetry, children }: Props<T>) {
  if (of.value !== null) return children(of.value)
  if (of.failure !== null) return <FailedView failure={of.failure} onRetry={onRetry ?? (() => of.reload())} />
  return waiting
})
