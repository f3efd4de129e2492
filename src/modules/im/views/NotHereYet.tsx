import { observer } from 'mobx-react-lite'
import { Messaging } from '@/core/messaging/Messaging'
import { FailedView } from '@/core/views/FailedView'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { MessagingSession } from '@/modules/im/records/MessagingSession'
import { find, useController } from '@/platform/registry'

interface Props {
  /** Reads the list again, if reading can fail although everything has come. */
  onRetry?: () => unknown
}

/** Stands in place of a list of which this phone knows nothing yet. Its page reads it as soon as it has come. */
export const NotHereYet = observer(function NotHereYet({ onRetry }: Props) {
  const { sync, isFull } = useController(MessagingSession)
  // A full phone has been told so.
  if (isFull) return null
  if (sync === 'failed') return <FailedView onRetry={connect} />
  return sync === 'done' && onRetry ? <FailedView onRetry={onRetry} /> : null
})

const connect = () => whileLoading(() => find(Messaging).login(), { look: showRing })
