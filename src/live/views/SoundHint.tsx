import { VolumeX } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { float } from '@/platform/navigation'
import type { RoomStay } from '../media/RoomStay'
import styles from './SoundHint.module.css'

/** While the browser holds back the sound of a call or a meeting, a hint above all pages asks for a touch. */
export const floatSoundHint = (stay: RoomStay) =>
  float(<SoundHint stay={stay} />, { signal: stay.signal, aboveDialogs: true })

const SoundHint = observer(function SoundHint({ stay }: { stay: RoomStay }) {
  if (![...stay.remoteUsers.values()].some(({ isHeldBack }) => isHeldBack)) return null
  return (
    <p role="status" className={styles.hint}>
      <Icon of={VolumeX} size={16} />
      轻触屏幕以播放声音
    </p>
  )
})
