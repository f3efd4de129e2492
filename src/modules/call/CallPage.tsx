import { Mic, MicOff, PhoneOff, SwitchCamera, Video, VideoOff, Volume2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { explainSpeaker } from '@/live/views/explainSpeaker'
import { LiveVideo } from '@/live/views/LiveVideo'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CallController } from './CallController'
import styles from './CallPage.module.css'
import { CallButton } from './views/CallButton'
import { CallBackground, CallScreen } from './views/CallScreen'

const CallPage = observer(function CallPage() {
  const controller = useController(CallController)
  const { args, isConnected, isVideo, picture } = controller
  return (
    <CallScreen
      callType={isVideo ? 'video' : 'audio'}
      name={args.targetName}
      avatar={<AvatarView url={args.targetAvatar} nickname={args.targetName} size={100} />}
      status={isConnected ? '通话中' : controller.waitingText}
      background={
        picture ? <LiveVideo stream={picture} /> : !isVideo && <CallBackground url={args.targetAvatar} />
      }
      isSeen={picture !== null}
      corner={isConnected && <Duration controller={controller} />}
      buttons={<Buttons controller={controller} />}
    >
      <OwnPicture controller={controller} />
      {!isConnected && <Waiting controller={controller} />}
    </CallScreen>
  )
})

interface Props {
  controller: CallController
}

const Duration = observer(function Duration({ controller }: Props) {
  return (
    <>
      <i className={styles.dot} />
      {controller.formattedDuration}
    </>
  )
})

const Buttons = observer(function Buttons({ controller }: Props) {
  const { isMuted, isVideo, isVideoEnabled } = controller
  return (
    <>
      <CallButton
        label="静音"
        icon={isMuted ? MicOff : Mic}
        isActive={isMuted}
        onPress={() => controller.toggleMute()}
      />
      {isVideo && (
        <CallButton
          label="摄像头"
          icon={isVideoEnabled ? Video : VideoOff}
          isActive={!isVideoEnabled}
          onPress={() => controller.toggleVideo()}
        />
      )}
      <CallButton label="挂断" icon={PhoneOff} does="end" onPress={() => controller.hangUp()} />
      {isVideo && (
        <CallButton label="切换摄像头" icon={SwitchCamera} onPress={() => controller.switchCamera()} />
      )}
      <CallButton label="扬声器" icon={Volume2} onPress={explainSpeaker} />
    </>
  )
})

/** The user's own picture, as the other person sees it. */
const OwnPicture = observer(function OwnPicture({ controller: { stay } }: Props) {
  if (!stay?.local.hasVideo) return null
  const { preview, cameraSide } = stay.local
  return (
    <div className={styles.own}>
      <LiveVideo stream={preview} isMirrored={cameraSide === 'front'} />
    </div>
  )
})

/** The screen until the call is connected. All that the user can do there is give up. */
const Waiting = observer(function Waiting({ controller }: Props) {
  const { call, args, waitingText } = controller
  return (
    <div className={styles.waiting} data-waiting>
      <ActivityIndicator size={36} />
      <p>{call.isOutgoing ? `正在呼叫 ${args.targetName}...` : waitingText}</p>
      <button type="button" onClick={() => controller.hangUp()}>
        <Icon of={PhoneOff} size={20} />
        {call.isOutgoing ? '取消呼叫' : '挂断'}
      </button>
    </div>
  )
})

export default definePage<'/call'>({
  bind: (args) => lazyPut(CallController, () => new CallController(args)),
  view: CallPage,
})
