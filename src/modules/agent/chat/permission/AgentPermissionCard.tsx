import { ShieldAlert } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { holdOffSecondTap } from '@/platform/navigation'
import styles from './AgentPermissionCard.module.css'
import type { Decision, PermissionRequests } from './PermissionRequests'

const MAX_CHARACTERS = 200

const BUTTONS: [Decision, string][] = [
  ['deny', '拒绝'],
  ['approve', '允许'],
  ['alwaysDeny', '永远拒绝'],
  ['alwaysAllow', '永远允许'],
]

/** Asks the user whether the agent may use a tool. */
export const AgentPermissionCard = observer(function AgentPermissionCard(props: {
  requests: PermissionRequests
}) {
  const { requests } = props
  const { current } = requests
  if (!current) return null
  const { toolName, toolInput } = current
  return (
    <section key={current.requestId} className={styles.card} aria-label="工具调用权限请求">
      <h2>
        <Icon of={ShieldAlert} size={18} />
        工具调用权限请求
      </h2>
      <p>{toolName}</p>
      {toolInput && (
        <pre>
          {toolInput.length > MAX_CHARACTERS ? `${toolInput.slice(0, MAX_CHARACTERS)}...` : toolInput}
        </pre>
      )}
      <footer>
        {BUTTONS.map(([decision, label]) => (
          <button
            key={decision}
            type="button"
            data-decision={decision}
            onClick={() => {
              void requests.answer(decision)
              // The next request may already show in this place: a double tap would answer it too.
              holdOffSecondTap()
            }}
          >
            {label}
          </button>
        ))}
      </footer>
    </section>
  )
})
