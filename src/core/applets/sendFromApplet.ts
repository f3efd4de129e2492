import type { ForwardSelectArgs } from '@/core/messaging/ForwardChoice'
import { sendToChosen } from '@/core/messaging/sendToChosen'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'

interface Card {
  /** How the user chooses who gets it. */
  choosing: ForwardSelectArgs
  data: object
  description: string
  sentText: string
}

/** Has the user choose a chat and sends a card there. Answers whether it has arrived; undefined if they chose none. */
export async function sendFromApplet({ choosing, data, description, sentText }: Card) {
  // The picker must not lie under the mini-program.
  if (miniPrograms.current) miniPrograms.close(miniPrograms.current)
  const choice = await nav.to('/chat/forward_select', { ...choosing, allowMulti: false })
  if (!choice?.checkedList.length) return
  const [hasArrived] = await sendToChosen(choice, () =>
    imEngine.createCustomMessage({ data: JSON.stringify(data), description }),
  )
  // The mini-program can't say it: it has been closed.
  toast(hasArrived ? sentText : imTexts.sendFailed)
  return hasArrived
}
