import { computed, observableRef } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { ExUtil } from '@/modules/im/records/ExUtil'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo } from '@/platform/im_engine/records'

/** One row of a list. Its record is replaced in place, so that only its own view is drawn again. */
export interface ConversationRow {
  readonly info: ConversationInfo
}

/** What the user can set for one conversation. */
interface ConversationSettings {
  isPinned?: boolean
  /** 2: its messages come without a sound. */
  recvMsgOpt?: 0 | 2
  /** Values of the object in its `ex`; the others stay. */
  ex?: Record<string, unknown>
}

export class Conversation implements ConversationRow {
  /** As the engine has it. */
  @observableRef private accessor stored: ConversationInfo
  /** On their way to the engine. */
  @observableRef private accessor unstored: ConversationSettings[] = []
  private lastWrite: Promise<unknown> = Promise.resolve()

  constructor(info: ConversationInfo) {
    this.stored = info
  }

  @computed get info(): ConversationInfo {
    return this.unstored.reduce(withSettings, this.stored)
  }

  set info(info) {
    this.stored = info
  }

  /** Only groups can be folded. */
  @computed get isFolded(): boolean {
    const { conversationType, ex } = this.info
    return conversationType === SessionType.group && ExUtil.getFlag(ex, 'isFolded') === true
  }

  /** Shows at once. Answers whether it could be stored; if not, it goes back and the user is told. */
  async set(settings: ConversationSettings): Promise<boolean> {
    this.unstored = [...this.unstored, settings]
    // One after the other: each writes the whole `ex` anew.
    const write = this.lastWrite.then(() => this.write(settings))
    this.lastWrite = write.catch(() => {})
    try {
      await write
      return true
    } catch (error) {
      console.warn('Setting a conversation:', error)
      toast('设置失败')
      return false
    } finally {
      this.unstored = this.unstored.filter((other) => other !== settings)
    }
  }

  private async write({ ex, ...settings }: ConversationSettings) {
    const { conversationID } = this.stored
    if (!ex) return imEngine.setConversation({ conversationID, req: settings })
    const [newest = this.stored] = await imEngine.getConversations([conversationID])
    await imEngine.setConversation({ conversationID, req: { ...settings, ex: ExUtil.merge(newest.ex, ex) } })
  }
}

const withSettings = (
  info: ConversationInfo,
  { ex, ...settings }: ConversationSettings,
): ConversationInfo => ({
  ...info,
  ...settings,
  ex: ex ? ExUtil.merge(info.ex, ex) : info.ex,
})
