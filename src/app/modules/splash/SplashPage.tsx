/*
 * Shows one fixed text as the page of `/splash`.
 */
import { definePage } from '@/platform/navigation'

function SplashPage() {
  return <div>萤伴</div>
}

export default definePage<'/splash'>({ view: SplashPage })
