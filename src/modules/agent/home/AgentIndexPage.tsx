import { ChartPie } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { ifSignedIn } from '@/core/session/requireLogin'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { definePage } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import { AgentQuotaSheet } from '../quota/AgentQuotaSheet'
import { AgentIndexController } from './AgentIndexController'
import styles from './AgentIndexPage.module.css'
import background from './pictures/agent_bg.svg'
import { SkillCard } from './SkillCard'

const AgentIndexPage = () => (
  <PageFrame
    appBar={<AppBar showBack={false} actions={<QuotaButton />} />}
    background={`url("${background}") center / cover no-repeat`}
    padding={[0, 15, 20, 15]}
  >
    <section className={styles.banner}>
      <h1>Hello~</h1>
      <p>我是你的 AI 澄岫助手</p>
      <p>这里可以帮你搜索、答疑哦～</p>
      <GradientButton width={104} height={36} radius={18} onPress={() => asUser((home) => home.startChat())}>
        开始对话
      </GradientButton>
    </section>
    <Skills />
  </PageFrame>
)

const QuotaButton = () => (
  <button
    type="button"
    className={styles.quota}
    aria-label="用量配额"
    onClick={() => asUser(() => AgentQuotaSheet.show())}
  >
    <Icon of={ChartPie} size={22} />
  </button>
)

const Skills = observer(function Skills() {
  const { skills } = useController(AgentIndexController)
  return (
    <LoadedView of={skills} waiting={<ActivityIndicator size={28} className={styles.waiting} />}>
      {(all) => (
        <ul className={styles.skills}>
          {all
            .filter(({ enabled }) => enabled === 1)
            .map((skill) => (
              <li key={skill.name}>
                <SkillCard skill={skill} onPress={() => asUser((home) => home.startChat(skill))} />
              </li>
            ))}
        </ul>
      )}
    </LoadedView>
  )
})

/** If the user signs in only now, the login replaces the guest's controller with another one. */
const asUser = (act: (home: AgentIndexController) => unknown) =>
  ifSignedIn(() => act(find(AgentIndexController)))

export default definePage({ view: AgentIndexPage })
