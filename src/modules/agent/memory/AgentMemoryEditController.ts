import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { AgentMemoryFile } from '@/api/records/agent/AgentMemoryFile'
import { tellFailure } from '@/core/failures/tellFailure'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The form for a text that the agent is to remember. */
export class AgentMemoryEditController {
  @observable accessor memory: AgentMemoryFile
  private readonly page = find(OpenPage)

  /** Without `memory` the form is empty. */
  constructor(memory: AgentMemoryFile = AgentMemoryFile.parse({})) {
    this.memory = memory
  }

  onInit() {
    this.page.keep(this, z.object({ memory: AgentMemoryFile }))
  }

  get isNew() {
    return this.memory.id === null
  }

  async save() {
    const { id, ...rest } = this.memory
    const memory = { ...rest, title: rest.title.trim(), content: rest.content.trim() }
    if (!memory.title) return showSnackbar('提示', '请输入标题')
    await this.page.occupy(async () => {
      await (id === null
        ? Apis.agentMemoryAdd(memory, { quiet: true, form: this }).catch(tellFailure('创建失败'))
        : Apis.agentMemoryUpdate({ id, ...memory }, { quiet: true }).catch(tellFailure('保存失败')))
      this.page.close(true)
    })
  }
}
