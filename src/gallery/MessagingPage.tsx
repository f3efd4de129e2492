/*
 * Puts the building blocks of the messaging pages on one page: avatars, search, two kinds of tabs,
 * a calendar, buttons, pop-up menus and linked text. Most of them answer with a toast that names
 * what was pressed. DAYS is computed once when the module loads, from that moment back to 59 * 3 =
 * 177 days earlier, and goes to the calendar as a set of day keys.
 */
import { Contact, MessageCircle, ScanLine } from 'lucide-react'
import { useState } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { SearchBox } from '@/design/bar/SearchBox'
import { Button } from '@/design/button/Button'
import { Icon } from '@/design/icon/Icon'
import { feedback, toast } from '@/design/overlay/feedback'
import { PageFrame } from '@/design/page/PageFrame'
import picture from '@/design/pictures/empty/order_def.svg?no-inline'
import { PopButton } from '@/design/popup_menu/PopButton'
import { PopupMenu } from '@/design/popup_menu/PopupMenu'
import { LinkedText } from '@/modules/im/chat/rows/text/LinkedText'
import { LineTabs } from '@/modules/im/groups/group_list/LineTabs'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { DayCalendar } from '@/modules/im/views/DayCalendar'
import { DotTabs } from '@/modules/im/views/DotTabs'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

/** Every third day of the last half year. */
const DAYS = new Set(Array.from({ length: 60 }, (_, at) => dayKey(Date.now() - at * 3 * 86_400_000)))
/**
 * Kept outside the component, so the menu gets the same array on each render. The icon is the
 * component itself, not an element.
 */
const MENUS = [
  { icon: ScanLine, text: '扫一扫', onTap: () => toast('扫一扫') },
  { icon: Contact, text: '添加好友', onTap: () => toast('添加好友') },
  { icon: MessageCircle, text: '创建群聊', onTap: () => toast('创建群聊') },
]

function MessagingPage() {
  // Shared by LineTabs and DotTabs, which have the same labels, so a tap on either moves both.
  const [tab, setTab] = useState(0)
  // Holds the text of the search box, which shows only what is passed back to it as value.
  const [word, setWord] = useState('')
  // The refresh has nothing to load, so its promise just resolves after a second. The avatars
  // cover the awkward cases: an emoji made of several joined code points, a nickname of spaces
  // only, an image address that points to no picture, and a group without a name. The picture is
  // imported with no-inline to get a file's path rather than a data url, and new URL then makes
  // that path absolute. The last three rows are the same message high, middle and low on the page,
  // to show where the menu opens for each.
  return (
    <PageFrame
      look="messaging"
      onRefresh={() => new Promise((resolve) => setTimeout(resolve, 1000))}
      appBar={
        <TitleBar
          title="消息组件"
          right={
            <PopButton menus={MENUS} label="更多">
              <Icon of={MessageCircle} />
            </PopButton>
          }
        />
      }
    >
      <div className={styles.list}>
        <div className={styles.line}>
          <AvatarView nickname="小明" onPress={() => toast('小明')} />
          <AvatarView nickname="👨‍👩‍👧一家" onLongPress={() => toast('@一家')} />
          <AvatarView nickname="  " />
          <AvatarView isGroup nickname="周末爬山" />
          <AvatarView url={new URL(picture, location.href).href} nickname="图" />
          <AvatarView url={`${location.origin}/missing.png`} nickname="坏" />
          <AvatarView isGroup size={64} />
        </div>
        <SearchBox value={word} onChange={setWord} onSearch={toast.bind(feedback)} onScan={() => {}} />
        <LineTabs labels={['全部', '联系人', '聊天', '文件']} index={tab} onTabChanged={setTab} />
        <DotTabs labels={['全部', '联系人', '聊天', '文件']} index={tab} onChange={setTab} />
        <div className={styles.calendar}>
          <DayCalendar days={DAYS} onSelect={(day) => toast(day)} />
        </div>
        <div className={styles.line}>
          <Button onClick={() => toast('发送好友申请')}>发送好友申请</Button>
          <Button disabled>已发送</Button>
        </div>
        {['上', '中', '下'].map((place) => (
          <PopupMenu
            key={place}
            pressType="longPress"
            barrierColor="rgb(0 0 0 / 12%)"
            arrowColor="#fff"
            horizontalMargin={10}
            verticalMargin={10}
            menu={(hide) => (
              <button type="button" className={styles.card} onClick={hide}>
                复制　转发　引用　撤回
              </button>
            )}
          >
            <div className={styles.card} style={{ marginBottom: 80 }}>
              <LinkedText
                kinds={['web', 'mail', 'phone']}
                text={`长按${place}面这条消息。路线在 https://example.com/maps/hiking/2026/spring?from=school&to=top，有事写信给 hong@example.com`}
              />
            </div>
          </PopupMenu>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: MessagingPage })
