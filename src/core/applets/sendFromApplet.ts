import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'

interface Card {
  pageTitle: string
  onlyFriends: boolean
  /** The card's data, without what isn't known. */
  data: object
  description: string
  sentText: string
}

/** Has the user choose a chat and sends a card there. Answers whether it was sent. */
export async function sendFromApplet(card: Card): Promise<boolean> {
  const { pageTitle, onlyFriends, data, description, sentText } = card
  // The picker must not lie under the mini-program.
  if (miniPrograms.current) miniPrograms.close(miniPrograms.current)
  const choice = await nav.to('/chat/forward_select', { onlyFriends, allowMulti: false, pageTitle })
  const recipient = recipientIn(choice)
  if (!recipient) return false

  try {
    const text = choice?.customEx?.trim()
    if (text) await imEngine.sendMessage({ message: await imEngine.createTextMessage(text), ...recipient })
    const message = await imEngine.createCustomMessage({ data: JSON.stringify(data), description })
    await imEngine.sendMessage({ message, ...recipient })
  } catch (error) {
    // The mini-program, which hears of it, has been closed.
    toast(imTexts.sendFailed)
    throw error
  }
  toast(sentText)
  return true
}

function recipientIn(choice: ForwardChoice | undefined) {
  const { userID, groupID } = choice?.checkedList[0] ?? {}
  if (groupID) return { groupID }
  return userID ? { userID } : undefined
}
