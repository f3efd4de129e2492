/*
 * Shows the settings as rows grouped in cards, with signing out in the footer. The rows come from
 * a constant table in which each entry brings its own action, be it opening a page or calling a
 * function, so the drawing code treats them alike and a new row takes only a new entry.
 */
import { Fragment } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { Divider } from '@/design/text/Divider'
import { definePage, nav, OpenPage } from '@/platform/navigation'
import { openAppSettings } from '@/platform/permissions'
import { useController } from '@/platform/registry'
import rows from '../views/rows.module.css'
import { logout } from './logout'
import { shareMeetingLog } from './shareMeetingLog'

interface Entry {
  /**
   * Serves as React's key for the row, and the first title of a card as the key of the card.
   * Titles must therefore differ within a card, and first titles between cards.
   */
  title: string
  value?: string
  /**
   * `unknown` admits actions that return a promise as well as those that return nothing.
   */
  open: () => unknown
}

/** The rows of each card. */
const cards: Entry[][] = [
  [
    { title: '个人资料', open: () => nav.to('/user/profile') },
    { title: '账户安全', open: () => nav.to('/user/account_security') },
  ],
  [{ title: '收货地址', open: () => nav.to('/user/address') }],
  [
    {
      title: '用户协议',
      open: () => nav.to('/common/markdown', { title: '用户协议', key: 'user_agreement' }),
    },
  ],
  [{ title: '帮助反馈', open: () => nav.to('/common/feedback') }],
  [{ title: '关于我们', open: () => nav.to('/common/about_us') }],
  [{ title: '好友黑名单', open: () => nav.to('/blacklist') }],
  [{ title: '通知设置', value: '前往系统设置', open: openAppSettings }],
  [{ title: '会议日志反馈', open: shareMeetingLog }],
]

/**
 * Not an observer, unlike the account security page: its rows are constant and it draws no
 * observable state.
 */
function SettingPage() {
  // Needed for signing out, which runs inside this page's `occupy`.
  const page = useController(OpenPage)
  return (
    <PageFrame
      title="用户设置"
      padding={10}
      footer={
        <GradientButton height={45} needsLook onPress={() => page.occupy(logout)}>
          退出登录
        </GradientButton>
      }
    >
      <div className={rows.cards}>
        {cards.map((entries) => (
          <Card key={entries[0]!.title}>
            {entries.map(({ title, value, open }, at) => (
              <Fragment key={title}>
                {at > 0 && <Divider />}
                <FormRow title={title} value={value} arrow onPress={open} />
              </Fragment>
            ))}
          </Card>
        ))}
      </div>
    </PageFrame>
  )
}

export default definePage({ view: SettingPage })
