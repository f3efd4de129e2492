import { Trash2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { AgentMemoryFile } from '@/api/records/agent/AgentMemoryFile'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { Switch } from '@/design/form/Switch'
import { Icon } from '@/design/icon/Icon'
import { SwipeRow } from '@/design/swipe/SwipeRow'
import { useController } from '@/platform/registry'
import { AgentMemoryController } from './AgentMemoryController'
import styles from './MemoryRow.module.css'
import { memoryScopeOf } from './memoryScopes'

export const MemoryRow = observer(function MemoryRow({ memory }: { memory: AgentMemoryFile }) {
  const controller = useController(AgentMemoryController)
  const { title, content } = memory
  const { color, icon, label } = memoryScopeOf(memory.scope)
  const isEnabled = memory.enabled === 1

  const askAndDelete = async () => {
    if (memory.id === null) return
    const isSure = await askToConfirm({
      title: '删除记忆文件',
      message: `确认删除「${title}」？`,
      confirmText: '删除',
      confirmColor: 'var(--color-error)',
    })
    if (isSure) await controller.deleteMemory(memory)
  }

  return (
    <SwipeRow
      action={
        <span className={styles.delete}>
          <Icon of={Trash2} size={22} />
        </span>
      }
      onSwiped={askAndDelete}
    >
      <div className={styles.row} data-off={isEnabled ? undefined : ''} style={{ '--scope-color': color }}>
        <button type="button" className={styles.open} onClick={() => controller.openEdit(memory)}>
          <span className={styles.scope}>
            <Icon of={icon} size={20} />
          </span>
          <span className={styles.title}>
            <strong>{title}</strong>
            <small>{label}</small>
          </span>
          {content && <span className={styles.content}>{content}</span>}
        </button>
        <Switch label={`启用${title}`} on={isEnabled} onChange={() => controller.toggleEnabled(memory)} />
      </div>
    </SwipeRow>
  )
})
