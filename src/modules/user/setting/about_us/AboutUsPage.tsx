/*
 * Shows the application's icon, name and version, three rows of links, and a footer with the
 * filing number and the legal notices. The component observes `PublishedVersion`, so the text of
 * the update row follows what is known of the published version. The rows do their work through
 * the `open` function of their entry, and the footer draws on `settings` alone.
 */
import { observer } from 'mobx-react-lite'
import { PublishedVersion } from '@/core/version/PublishedVersion'
import { updateApp } from '@/core/version/updateApp'
import { Card } from '@/design/form/Card'
import { Cards } from '@/design/form/Cards'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { settings } from '@/settings'
import styles from './AboutUsPage.module.css'

const AboutUsPage = observer(function AboutUsPage() {
  const { record, isNewer } = useController(PublishedVersion)
  // Built on each render because the update row depends on the observed version. `isNewer` is
  // asked first: a record that isn't newer gives "已是最新版本", while no record at all gives an empty
  // text, so the row claims nothing before it knows.
  const entries = [
    {
      title: '隐私政策',
      open: () => nav.to('/common/markdown', { title: '隐私政策', key: 'privacy_policy' }),
    },
    {
      title: '版本更新',
      value: isNewer ? '有新版本' : record ? '已是最新版本' : '',
      open: () => updateApp(),
    },
    { title: '投诉', open: () => nav.to('/common/feedback') },
  ]
  return (
    <PageFrame title="关于我们" padding={[64, 15, 20, 15]} footer={<Legal />}>
      <header className={styles.head}>
        <img src="/icon.svg" alt="" />
        <h2>萤伴</h2>
        <p>Version {settings.appVersion}</p>
      </header>
      <Cards>
        {entries.map(({ title, value, open }) => (
          <Card key={title}>
            <FormRow title={title} value={value} arrow onPress={open} />
          </Card>
        ))}
      </Cards>
    </PageFrame>
  )
})

const Legal = () => (
  <div className={styles.legal}>
    <p>ICP备案信息：{settings.filingNumber}</p>
    {settings.legalNotices.map((notice) => (
      <p key={notice}>{notice}</p>
    ))}
  </div>
)

export default definePage<'/common/about_us'>({ view: AboutUsPage })
