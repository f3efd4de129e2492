/*
 * Draws a grid of buttons from a fixed list. Each tap passes the `open` function of its item to
 * `ifSignedIn`, so the login is handled in one place and the items needn't care about it. That
 * holds for every item, even for those that show nothing personal.
 */
import { ifSignedIn } from '@/core/session/requireLogin'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { Card } from '@/design/form/Card'
import { nav } from '@/platform/navigation'
import styles from './MenuCard.module.css'
import record from './pictures/meeting_record.svg'
import about from './pictures/user_about.svg'
import favorites from './pictures/user_chat_favorites.svg'
import help from './pictures/user_help.svg'
import address from './pictures/user_receipt_address.svg'
import service from './pictures/user_service.svg'
import settings from './pictures/user_settings.svg'
import wallet from './pictures/user_wallet.svg'

/**
 * Drawn in this order. The title is also the React key, so it must be unique. `open` is a function
 * so that nothing happens until the tap: most items go to a page, while "客服" opens a chat through
 * `weChatAccess`.
 */
const menuItems = [
  { title: '我的钱包', icon: wallet, open: () => nav.to('/user/wallet') },
  { title: '收货地址', icon: address, open: () => nav.to('/user/address') },
  { title: '用户设置', icon: settings, open: () => nav.to('/user/setting') },
  { title: '聊天收藏', icon: favorites, open: () => nav.to('/chat/favorites') },
  { title: '帮助反馈', icon: help, open: () => nav.to('/common/feedback') },
  { title: '关于我们', icon: about, open: () => nav.to('/common/about_us') },
  { title: '客服', icon: service, open: () => weChatAccess.openCustomerServiceChat() },
  { title: '会议录制', icon: record, open: () => nav.to('/meeting/record/list') },
]

/** The user tab's links to pages that have no card of their own. */
export const MenuCard = () => (
  <Card className={styles.card}>
    {menuItems.map(({ title, icon, open }) => (
      <button key={title} type="button" onClick={() => ifSignedIn(open)}>
        <img src={icon} alt="" />
        {title}
      </button>
    ))}
  </Card>
)
