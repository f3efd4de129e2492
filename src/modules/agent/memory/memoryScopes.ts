import { Folder, Globe, type LucideIcon, UserRound } from 'lucide-react'

interface MemoryScope {
  value: string
  label: string
  color: string
  icon: LucideIcon
  hint: string
}

const personal: MemoryScope = {
  value: 'user',
  label: '个人',
  color: '#a47cf9',
  icon: UserRound,
  hint: '仅对当前账号生效，个人偏好和规则',
}

/** The scopes in which the agent can remember something. */
export const memoryScopes: MemoryScope[] = [
  personal,
  {
    value: 'project',
    label: '项目',
    color: '#2196f3',
    icon: Folder,
    hint: '对所有用户共享，适合项目级别的通用规则',
  },
  {
    value: 'global',
    label: '全局',
    color: '#ff9800',
    icon: Globe,
    hint: '对所有用户和项目生效，优先级最高',
  },
]

export const memoryScopeOf = (value: string) =>
  memoryScopes.find((scope) => scope.value === value) ?? personal
