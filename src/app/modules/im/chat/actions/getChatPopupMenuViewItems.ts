import type { Message } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

export interface ChatPopupMenuViewItem {
  text: string
  icon: React.ComponentType<React.SVGProps<SVGSVGElement>>
  onPress(): void
}

/** What a long press on a message offers. */
export function getChatPopupMenuViewItems(_chat: ChatLogic, _message: Message): ChatPopupMenuViewItem[] {
  return []
}
