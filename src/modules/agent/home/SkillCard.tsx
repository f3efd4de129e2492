import {
  ChartColumn,
  CodeXml,
  Headset,
  Image,
  Languages,
  type LucideIcon,
  NotebookPen,
  Search,
  Sparkles,
} from 'lucide-react'
import type { AgentSkill } from '@/api/records/agent/AgentSkill'
import { Icon } from '@/design/icon/Icon'
import styles from './SkillCard.module.css'

const ICONS = new Map<string, LucideIcon>([
  ['code', CodeXml],
  ['search', Search],
  ['write', NotebookPen],
  ['data', ChartColumn],
  ['image', Image],
  ['customer_service', Headset],
  ['translate', Languages],
])

export const SkillCard = ({ skill, onPress }: { skill: AgentSkill; onPress: () => void }) => (
  <button type="button" className={styles.card} onClick={onPress}>
    <span className={styles.icon}>
      <Icon of={ICONS.get(skill.icon) ?? Sparkles} size={28} weight={1.8} />
    </span>
    <strong>{skill.displayName}</strong>
    {skill.description && <span className={styles.description}>{skill.description}</span>}
  </button>
)
