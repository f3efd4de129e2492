import { computed, observableRef } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { exFields } from '@/modules/im/records/exFields'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo } from '@/platform/im_engine/records'

/** One row in the list of conversations. A change replaces its `info`, so that only this row is drawn again. */
export interface ConversationRow {
  readonly info: ConversationInfo
}

/** The settings of one conversation. */
interface ConversationSettings {
  isPinned?: boolean
  /** 2 mutes the conversation. */
  recvMsgOpt?: 0 | 2
  /** Values for the object in `ex`. All others in it stay. */
  ex?: Record<string, unknown>
}

export class Conversation implements ConversationRow {
  /** The record from the engine. */
  @observableRef private accessor stored: ConversationInfo
  /** Settings that the engine hasn't stored yet. */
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

  /** Whether the conversation is among the folded ones. Only groups can be folded. */
  @computed get isFolded(): boolean {
    const { conversationType, ex } = this.info
    return conversationType === SessionType.group && exFields.isSet(ex, 'isFolded')
  }

  /**
   * Changes settings, and shows them at once. If they can't be stored, the old ones come back and the user is told.
   * Answers whether they were stored.
   */
  async set(settings: ConversationSettings): Promise<boolean> {
    this.unstored = [...this.unstored, settings]
    // Each write replaces the whole `ex`, so two at the same time would undo each other.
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
    await imEngine.setConversation({
      conversationID,
      req: { ...settings, ex: exFields.merge(newest.ex, ex) },
    })
  }
}

const withSettings = (
  info: ConversationInfo,
  { ex, ...settings }: ConversationSettings,
): ConversationInfo => ({
  ...info,
  ...settings,
  ex: ex ? exFields.merge(info.ex, ex) : info.ex,
})
