import { observer } from 'mobx-react-lite'
import { Messaging } from '@/core/messaging/Messaging'
import { FailedView } from '@/core/views/FailedView'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { MessagingSession } from '@/modules/im/records/MessagingSession'
import { find, useController } from '@/platform/registry'

/** Stands in place of a list of which this phone knows nothing yet. Its page reads it as soon as it has come. */
export const NotHereYet = observer(function NotHereYet() {
  const { sync, isFull } = useController(MessagingSession)
  // A full phone has been told so.
  if (sync !== 'failed' || isFull) return null
  return <FailedView onRetry={() => whileLoading(() => find(Messaging).login(), { look: showRing })} />
})
