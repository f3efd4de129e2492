import { Info } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import styles from './PrivacyPolicyPage.module.css'
import { privacyPolicy } from './privacyPolicy'

function PrivacyPolicyPage() {
  return (
    <PageFrame title="隐私政策" padding={16}>
      <article data-selectable className={styles.text}>
        {privacyPolicy.map(({ title, opening, points }) => (
          <section key={title}>
            <h2>{title}</h2>
            <p>{opening}</p>
            <br />
            {points.map((point) => (
              <p key={point}>• {point}</p>
            ))}
          </section>
        ))}
        <footer className={styles.note}>
          <Icon of={Info} size={20} />
          <div>
            <p>本政策最后更新时间：2025年9月20日</p>
            <p>版本号：1.0</p>
          </div>
        </footer>
      </article>
    </PageFrame>
  )
}

export default definePage<'/privacy-policy'>({ view: PrivacyPolicyPage })
