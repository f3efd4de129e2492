import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'

/** In place of what didn't arrive. */
export function FailedView({ onRetry }: { onRetry: () => void }) {
  return (
    <XDefaultWidget
      type="content"
      hint="页面加载失败，请检查网络"
      buttonText="重新加载"
      onPress={onRetry}
      height={420}
    />
  )
}
