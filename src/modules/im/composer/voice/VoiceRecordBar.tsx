import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { px } from '@/platform/screen/px'
import { HoldButton } from './HoldButton'
import { type Place, VoiceHold, type VoiceRecordZone } from './VoiceHold'
import { VoiceRecordOverlay } from './VoiceRecordOverlay'

/** Heights above the lower edge of the screen. Up to `SEND_TOP`, letting go sends; the buttons are above that. */
const SEND_TOP = 100
const BUTTONS_BOTTOM = 115
const BUTTONS_TOP = 159
const GAP = 15
/** Anywhere else, the recording is dropped if the finger has moved up this far, in real pixels. */
const DROP_PX = 80

/** Records where voices can't be sent: the recording is always dropped. `signal` aborts when the page closes. */
export const VoiceRecordBar = observer(function VoiceRecordBar({ signal }: { signal: AbortSignal }) {
  const [hold] = useState(
    () =>
      new VoiceHold({
        signal,
        overlay: (hold) => <VoiceRecordOverlay hold={hold} />,
        delayMs: 160,
        levels: { everyMs: 80, count: 28 },
        zoneAt,
        interrupted: 'cancel',
      }),
  )
  const dropText = hold.zone === 'cancel' ? '松开手指，取消发送' : '松开发送，上滑取消'
  return <HoldButton hold={hold}>{hold.zone ? dropText : '按住 说话'}</HoldButton>
})

function zoneAt({ x, y }: Place, start: Place): VoiceRecordZone {
  const safeBottom = getComputedStyle(document.documentElement).getPropertyValue('--safe-bottom')
  const height = innerHeight - (Number.parseFloat(safeBottom) || 0) - y
  const side = x - innerWidth / 2
  if (height <= px(SEND_TOP)) return 'send'
  if (height <= px(BUTTONS_TOP)) {
    if (height > px(BUTTONS_BOTTOM) && Math.abs(side) >= px(GAP / 2)) return side < 0 ? 'cancel' : 'convert'
    if (side >= 0) return 'send'
  }
  return start.y - y > DROP_PX ? 'cancel' : 'send'
}
