import { observable } from 'mobx'
import * as z from 'zod/mini'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { ServerParameters } from '@/core/parameters/ServerParameters'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { type SpokenMessage, SpokenMessages } from './SpokenMessages'

/** The page 言叙叙, on which every user can say a few short messages a day to everybody. */
export class SpeakController implements Lifecycle {
  @observable accessor text = ''
  private readonly parameters = find(ServerParameters)
  private readonly session = find(LoginSession)
  private readonly spoken = find(SpokenMessages)
  private isSending = false

  get messages() {
    return this.spoken.all
  }

  get limit() {
    return this.parameters.speakConfig.limitWordCount
  }

  onInit() {
    find(OpenPage).keep(this, z.object({ text: z.string() }))
  }

  isOwn({ userId }: SpokenMessage) {
    return userId === this.session.userInfo?.id
  }

  /** Takes over the typed text. A text that is too long is cut, but never in the middle of an emoji. */
  write(text: string) {
    this.text = text.slice(0, this.limit).replace(/[\uD800-\uDBFF]$/, '')
  }

  async sendMessage() {
    if (this.isSending) return
    if (!this.countMessage()) return toast('已达今日最大说说数量')
    this.isSending = true
    const { text } = this
    try {
      await this.spoken.publish(text)
      // The next message may have been begun meanwhile.
      if (this.text === text) this.text = ''
    } catch (error) {
      console.warn('Speaking:', error)
      toast(tryAgainText)
    } finally {
      this.isSending = false
    }
  }

  /** Counts a message and answers whether the user may send it today. Messages that fail count too. */
  private countMessage(): boolean {
    const { speakConfig } = this.parameters
    const { userChatNum, lastSendDate, dailyCount = 0 } = speakConfig
    if (!userChatNum) return true
    const { today } = clock
    const count = Date.parse(lastSendDate) >= today ? dailyCount : 0
    if (count >= userChatNum) return false
    this.parameters.speakConfig = {
      ...speakConfig,
      lastSendDate: new Date(today).toISOString(),
      dailyCount: count + 1,
    }
    return true
  }
}
