import { BrainCog, Plus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AgentMemoryController } from './AgentMemoryController'
import styles from './AgentMemoryPage.module.css'
import { MemoryRow } from './MemoryRow'

const AgentMemoryPage = observer(function AgentMemoryPage() {
  const controller = useController(AgentMemoryController)
  const add = () => controller.openEdit()
  return (
    <PageFrame
      appBar={
        <AppBar
          title="记忆文件"
          actions={
            <button type="button" className={styles.add} aria-label="新增" onClick={add}>
              <Icon of={Plus} />
            </button>
          }
        />
      }
      padding={[0, 0, 80, 0]}
      onRefresh={() => controller.loadMemories()}
      floatingButton={
        <GradientButton width={124} height={48} radius={24} className={styles.floating} onPress={add}>
          <Icon of={Plus} size={20} />
          新增记忆
        </GradientButton>
      }
    >
      <LoadedView of={controller.memories} waiting={<ListSkeleton picture={40} />}>
        {(memories) =>
          memories.length > 0 ? (
            <ul className={styles.list}>
              {memories.map((memory) => (
                <li key={memory.id}>
                  <MemoryRow memory={memory} />
                </li>
              ))}
            </ul>
          ) : (
            <Empty onAdd={add} />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

const Empty = ({ onAdd }: { onAdd: () => void }) => (
  <div className={styles.empty}>
    <Icon of={BrainCog} size={72} weight={1.2} />
    <h2>还没有记忆文件</h2>
    <p>记忆文件会在每次 Agent 对话时自动注入</p>
    <GradientButton width={160} height={42} onPress={onAdd}>
      <Icon of={Plus} size={18} />
      新增记忆文件
    </GradientButton>
  </div>
)

export default definePage<'/agent/memory'>({
  bind: () => lazyPut(AgentMemoryController),
  view: AgentMemoryPage,
})
