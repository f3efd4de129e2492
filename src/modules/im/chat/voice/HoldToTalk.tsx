import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import { type Place, VoiceHold, type VoiceRecordZone } from '@/modules/im/composer/voice/VoiceHold'
import { localFiles } from '@/platform/files'
import { permissions } from '@/platform/permissions'
import type { Recording } from '@/platform/recorder/Recording'
import { px } from '@/platform/screen/px'
import type { ChatController } from '../ChatController'
import { HoldToTalkOverlay } from './HoldToTalkOverlay'
import { showVoiceText } from './showVoiceText'

/** If the finger moves up this far, letting go no longer sends. */
const UP = 60
/** Near the screen's middle, on both sides, the last choice stays, or small movements would change it. */
const MIDDLE = 0.1
const SHORTEST_SECONDS = 2

/** Records a voice while the user holds the button, and sends it or turns it into text. */
export class HoldToTalk {
  readonly hold: VoiceHold

  constructor(private readonly chat: ChatController) {
    this.hold = new VoiceHold({
      signal: chat.signal,
      overlay: (hold) => <HoldToTalkOverlay hold={hold} />,
      levels: { everyMs: 200, count: 20 },
      zoneAt,
      onEnd: (zone, recording) => this.finish(zone, recording),
    })
  }

  private async finish(zone: VoiceRecordZone, recording: Recording | null) {
    const seconds = Math.floor(recording?.seconds ?? 0)
    if (zone === 'send' && seconds < SHORTEST_SECONDS) {
      // Without a recording and a permission, the user has only let go to answer the phone's question for the microphone.
      if (recording || (await permissions.status('microphone')) === 'granted') toast('说话时间太短')
      return
    }
    if (zone === 'cancel' || !recording) return
    const file = await recording.toFile().catch((error) => console.warn('Writing a voice:', error))
    if (!file) return toast(tryAgainText)
    const path = localFiles.pathOf(file)
    const { inputController, voiceText } = this.chat
    const answer = zone === 'send' ? 'voice' : await showVoiceText(voiceText.voiceToText(path))
    if (answer === 'voice') await inputController.sendVoiceMsg(seconds, path)
    else localFiles.release(path)
    if (typeof answer === 'object') await inputController.sendTextMsg(answer.text)
  }
}

function zoneAt(finger: Place, start: Place, last: VoiceRecordZone): VoiceRecordZone {
  if (start.y - finger.y < px(UP)) return 'send'
  const side = (finger.x - innerWidth / 2) / px(375)
  if (Math.abs(side) <= MIDDLE) return last
  return side < 0 ? 'cancel' : 'convert'
}
