import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { GrowingField } from '@/design/form/GrowingField'
import { TextField } from '@/design/form/TextField'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { definePage, OpenPage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AgentMemoryEditController } from './AgentMemoryEditController'
import styles from './AgentMemoryEditPage.module.css'
import { memoryScopeOf, memoryScopes } from './memoryScopes'

const AgentMemoryEditPage = observer(function AgentMemoryEditPage() {
  const { memory, isNew } = useController(AgentMemoryEditController)
  return (
    <PageFrame
      appBar={<AppBar title={isNew ? '新增记忆文件' : '编辑记忆文件'} actions={<SaveButton />} />}
      padding={[5, 15, 20, 15]}
    >
      <h2 className={styles.label}>标题</h2>
      <TextField
        aria-label="标题"
        placeholder="为这个记忆起个名字"
        value={memory.title}
        onChange={(title) => {
          memory.title = title
        }}
      />
      <h2 className={styles.label}>作用范围</h2>
      <div className={styles.scopes}>
        {memoryScopes.map(({ value, label, color, icon }) => (
          <button
            key={value}
            type="button"
            aria-pressed={memory.scope === value}
            style={{ '--scope-color': color }}
            onClick={() => {
              memory.scope = value
            }}
          >
            <Icon of={icon} size={16} />
            {label}
          </button>
        ))}
      </div>
      <p className={styles.hint}>{memoryScopeOf(memory.scope).hint}</p>
      <h2 className={styles.label}>内容（Markdown）</h2>
      <GrowingField
        className={styles.content}
        aria-label="内容"
        rows={8}
        placeholder="输入记忆内容，支持 Markdown 格式..."
        value={memory.content}
        onChange={({ target }) => {
          memory.content = target.value
        }}
      />
      <p className={styles.hint}>💡 记忆内容会在每次 Agent 对话时自动注入到系统提示中</p>
    </PageFrame>
  )
})

const SaveButton = observer(function SaveButton() {
  const controller = useController(AgentMemoryEditController)
  const { isBusy } = useController(OpenPage)
  return isBusy ? (
    <ActivityIndicator className={styles.saving} />
  ) : (
    <button type="button" className={styles.save} onClick={() => controller.save()}>
      保存
    </button>
  )
})

export default definePage<'/agent/memory/edit'>({
  bind: (memory) =>
    lazyPut(AgentMemoryEditController, () => new AgentMemoryEditController(memory ?? undefined)),
  view: AgentMemoryEditPage,
})
