import { computed, observableRef } from 'mobx'
import { ExUtil } from '@/core/common/ExUtil'
import { SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo } from '@/platform/im_engine/records'

/** One row of a list. Its record is replaced in place, so that only its own view is drawn again. */
export interface ConversationRow {
  readonly info: ConversationInfo
}

export class Conversation implements ConversationRow {
  @observableRef accessor info: ConversationInfo

  constructor(info: ConversationInfo) {
    this.info = info
  }

  /** Only groups can be folded. */
  @computed get isFolded(): boolean {
    const { conversationType, ex } = this.info
    return conversationType === SessionType.group && ExUtil.getFlag(ex, 'isFolded') === true
  }
}
