import { Mic } from 'lucide-react'
import { Icon } from '@/x_app_design/icon/Icon'
import { HoldButton } from './HoldButton'
import type { VoiceHold } from './VoiceHold'

export const HoldToTalkButtonView = ({ hold }: { hold: VoiceHold }) => (
  <HoldButton hold={hold}>
    <Icon of={Mic} size={18} />
    按住 说话
  </HoldButton>
)
