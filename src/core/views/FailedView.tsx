import { HttpFailure } from '@/api/HttpFailure'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'

interface Props {
  /** What was thrown: where the server refused, its own words say why. */
  failure?: unknown
  onRetry: () => void
}

/** In place of what didn't arrive. */
export function FailedView({ failure, onRetry }: Props) {
  const isRefused = failure instanceof HttpFailure && failure.kind === 'refused'
  return (
    <XDefaultWidget
      type="content"
      hint={isRefused ? failure.message : '页面加载失败，请检查网络'}
      buttonText="重新加载"
      onPress={onRetry}
      height={420}
    />
  )
}
