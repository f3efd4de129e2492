import { Mic } from 'lucide-react'
import { Icon } from '@/x_app_design/icon/Icon'
import styles from './HoldToTalkButtonView.module.css'
import type { VoiceHold } from './VoiceHold'

/** In the text field's place: speak as long as it is held. */
export const HoldToTalkButtonView = ({ hold }: { hold: VoiceHold }) => (
  <button
    type="button"
    className={styles.button}
    onPointerDown={hold.onPointerDown}
    onContextMenu={(event) => event.preventDefault()}
  >
    <Icon of={Mic} size={18} />
    按住 说话
  </button>
)
