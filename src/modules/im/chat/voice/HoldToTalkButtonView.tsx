import { Mic } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { HoldButton } from '@/modules/im/composer/voice/HoldButton'
import type { VoiceHold } from '@/modules/im/composer/voice/VoiceHold'

export const HoldToTalkButtonView = ({ hold }: { hold: VoiceHold }) => (
  <HoldButton hold={hold}>
    <Icon of={Mic} size={18} />
    按住 说话
  </HoldButton>
)
