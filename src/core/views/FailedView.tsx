import { HttpFailure } from '@/api/HttpFailure'
import { isRefusal } from '@/api/isRefusal'
import { EmptyState } from '@/design/state/EmptyState'

interface Props {
  /**
   * The error that was thrown. The view reads from it whether the network or the server is to blame, and why the
   * server has refused.
   */
  failure?: unknown
  onRetry: () => void
}

/**
 * Replaces content that failed to load, with a button to try again; without it where the server has said no, as to what
 * doesn't exist any more.
 */
export function FailedView({ failure, onRetry }: Props) {
  return (
    <EmptyState
      type="failed"
      hint={reasonOf(failure)}
      buttonText="重新加载"
      onPress={isRefusal(failure) ? undefined : onRetry}
      height={420}
    />
  )
}

function reasonOf(failure: unknown) {
  const isAnswered = failure instanceof HttpFailure && failure.kind !== 'unreachable'
  return isAnswered ? failure.message : '页面加载失败，请检查网络'
}
