import { Phone, PhoneOff } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { IncomingCallController } from './IncomingCallController'
import styles from './IncomingCallPage.module.css'
import { CallButton } from './views/CallButton'
import { CallBackground, CallScreen } from './views/CallScreen'

const IncomingCallPage = observer(function IncomingCallPage() {
  const controller = useController(IncomingCallController)
  const { isAnswering } = controller
  const { callType, callerName, callerAvatar } = controller.args
  return (
    <CallScreen
      callType={callType}
      name={callerName}
      avatar={<AvatarView url={callerAvatar} nickname={callerName} size={120} className={styles.caller} />}
      status="来电中..."
      background={
        <>
          <CallBackground url={callerAvatar} />
          <div className={styles.shade} />
        </>
      }
      buttons={
        <>
          <CallButton label="拒绝" icon={PhoneOff} does="end" onPress={() => controller.reject()} />
          <CallButton
            label={isAnswering ? '接听中...' : '接听'}
            icon={Phone}
            does="take"
            isBusy={isAnswering}
            onPress={() => controller.answer()}
          />
        </>
      }
    />
  )
})

export default definePage<'/incoming-call'>({
  bind: (args) => lazyPut(IncomingCallController, () => new IncomingCallController(args)),
  view: IncomingCallPage,
})
