import agent from '@/design/pictures/tabs/ai.svg'
import chat from '@/design/pictures/tabs/chat.svg'
import chatSelected from '@/design/pictures/tabs/chat_selected.svg'
import home from '@/design/pictures/tabs/home.svg'
import homeSelected from '@/design/pictures/tabs/home_selected.svg'
import me from '@/design/pictures/tabs/me.svg'
import meSelected from '@/design/pictures/tabs/me_selected.svg'
import { type PageLoader, remembered } from '@/platform/navigation'

interface Tab {
  label: string
  icon: string
  selectedIcon: string
  load: PageLoader
}

/** The four tabs. Their pages come with their own modules when they are first shown. */
export const tabs: Tab[] = [
  {
    label: '首页',
    icon: home,
    selectedIcon: homeSelected,
    load: remembered(() => import('../home/HomePage')),
  },
  {
    label: 'Fen AI',
    icon: agent,
    selectedIcon: agent,
    load: remembered(() => import('../agent/home/AgentIndexPage')),
  },
  {
    label: '消息',
    icon: chat,
    selectedIcon: chatSelected,
    load: remembered(() => import('../im/tab/ConversationPage')),
  },
  {
    label: '我的',
    icon: me,
    selectedIcon: meSelected,
    load: remembered(() => import('../user/tab/UserPage')),
  },
]

export const MESSAGES_TAB = 2
export const USER_TAB = 3
