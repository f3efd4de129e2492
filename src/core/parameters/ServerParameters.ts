import { observableRef } from 'mobx'
import { partOf } from '@/api/records/atoms'
import { SpeakConfig } from '@/api/records/home/SpeakConfig'
import { loadParameter } from './loadParameter'
import { WeChatConfig } from './WeChatConfig'

/** What the operator sets on the server for the whole application. */
export class ServerParameters {
  /** `dailyCount`: how often the user has spoken since `lastSendDate`. */
  @observableRef accessor speakConfig: SpeakConfig & { dailyCount?: number } = {
    enable: false,
    userChatNum: 0,
    lastSendDate: '',
    limitWordCount: 0,
    groupID: '',
  }
  /** null until the server has answered, and where it has none. */
  @observableRef accessor weChatConfig: WeChatConfig | null = null

  async loadSpeakConfig() {
    this.speakConfig = await loadParameter('SPEAK_CONFIG', SpeakConfig, { quiet: true })
  }

  async loadWeChatConfig() {
    this.weChatConfig = await loadParameter('APP_WX_CONFIG', partOf(WeChatConfig), { quiet: true })
  }
}
