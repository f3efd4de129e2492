import { HttpFailure } from '@/api/HttpFailure'
import { toast } from '@/design/overlay/feedback'
import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { tryAgainText } from './tryAgainText'

/** Where the failures end that no caller could mend. All others are faults of ours and stay in the log. */
export function endFailures() {
  addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof HttpFailure) {
      // The HTTP client has told the user.
      event.preventDefault()
    } else if (event.reason instanceof ImError) {
      event.preventDefault()
      // Whatever was under way ends with the login.
      if (event.reason.code !== ErrorCode.notLoggedIn) toast(tryAgainText)
    }
  })
}
