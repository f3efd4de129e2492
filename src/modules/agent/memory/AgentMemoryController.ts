import { Apis } from '@/api/Apis'
import type { AgentMemoryFile } from '@/api/records/agent/AgentMemoryFile'
import { tellFailure } from '@/core/failures/tellFailure'
import { Loaded } from '@/design/refresh/Loaded'
import { orRenew } from '@/design/refresh/orRenew'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The texts that the agent remembers about the user. */
export class AgentMemoryController {
  private readonly page = find(OpenPage)
  readonly memories = new Loaded((options) => Apis.agentMemoryList(options), this.page.signal)
  /** The ids of the memories that the server is changing. */
  private readonly changing = new Set<string>()

  onInit() {
    this.page.onAnswer('/agent/memory/edit', (isSaved) => isSaved && this.loadMemories())
    void this.loadMemories()
  }

  loadMemories() {
    return this.memories.reload()
  }

  /** Without `memory` the form is empty. */
  openEdit(memory?: AgentMemoryFile) {
    void nav.to('/agent/memory/edit', memory)
  }

  async toggleEnabled(memory: AgentMemoryFile) {
    const { id } = memory
    if (id === null || this.changing.has(id)) return
    this.changing.add(id)
    try {
      const enabled = memory.enabled === 1 ? 0 : 1
      await orRenew(Apis.agentMemoryUpdate({ ...memory, id, enabled }), this.memories)
      this.change((all) => all.map((one) => (one.id === id ? { ...one, enabled } : one)))
    } finally {
      this.changing.delete(id)
    }
  }

  async deleteMemory({ id }: AgentMemoryFile) {
    if (id === null) return
    const deleted = Apis.agentMemoryDelete(id, { quiet: true }).catch(tellFailure('删除失败'))
    await orRenew(deleted, this.memories)
    this.change((all) => all.filter((one) => one.id !== id))
  }

  /** Changes the list as it is now: it may have been loaded again since the request began. */
  private change(edit: (all: AgentMemoryFile[]) => AgentMemoryFile[]) {
    this.memories.value = edit(this.memories.value ?? [])
  }
}
