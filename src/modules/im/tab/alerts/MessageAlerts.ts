import { observable, reaction } from 'mobx'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { messageSummary } from '@/modules/im/messages/messageSummary'
import { StillNotifyConfig } from '@/modules/im/records/conversations/StillNotifyConfig'
import { imEngine } from '@/platform/im_engine'
import { ContentType, FIRST_NOTICE, SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { notifications } from '@/platform/notifications'
import { SoundPlayer } from '@/platform/player'
import { preferences } from '@/platform/preferences/preferences'
import type { Lifecycle } from '@/platform/registry'
import { vibrate } from '@/platform/vibrate'
import { mentionsAll, mentionsMe } from './mentions'
import messageRing from './message_ring.mp3'
import { type StillNotifyReason, stillNotifyReason } from './stillNotifyReason'

const VIBRATION_MS = 500
const NOTHING_AT_ALL = 2
const LOUD_NOTICES: number[] = [ContentType.systemNotice, ContentType.announcement]

const PREFIXES: Partial<Record<StillNotifyReason, string>> = {
  atMe: '[有人@我] ',
  atAll: '[@所有人] ',
  announcement: '[群公告] ',
}

/** Decides which messages alert the user, and how: by a notification in the background, otherwise by a sound. */
export class MessageAlerts implements Lifecycle {
  @observable accessor allowBeep = preferences.get('allowBeep') !== 0

  private readonly life = new AbortController()
  private messagePlayer?: SoundPlayer
  /** The messages that arrived during a sync, by conversation. If the sync breaks off, they wait for the next one. */
  private readonly missed = new Map<string, Message[]>()

  onInit() {
    const log = (error: unknown) => console.warn('Telling of a message:', error)
    const { signal } = this.life
    imEngine.on('newMessage', (message) => this.showNotification(message).catch(log), signal)
    imEngine.on('missedMessage', (message) => this.keepMissed(message), signal)
    imEngine.on('syncFinish', () => this.tellOfMissed().catch(log), signal)
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => isInFront && notifications.cancelAll(),
      { fireImmediately: true, signal },
    )
  }

  onClose() {
    this.life.abort()
    this.messagePlayer?.dispose()
  }

  setAllowBeep() {
    this.allowBeep = !this.allowBeep
    preferences.set('allowBeep', Number(this.allowBeep))
    toast(this.allowBeep ? '已开启消息提示音' : '已关闭消息提示音')
  }

  async showNotification(message: Message) {
    if (!isTold(message)) return
    const conversation = await conversationOf(message)
    let reason: StillNotifyReason | null = null
    if (conversation && conversation.recvMsgOpt !== 0) {
      const config = StillNotifyConfig.fromEx(conversation.ex)
      reason = stillNotifyReason(config, message, imEngine.userID)
      if (!reason) return
    }
    if (lifecycle.isInFront) this.playMessageSound()
    else await notifications.show(notificationOf(message, conversation, reason))
  }

  private playMessageSound() {
    if (!phoneLine.isFree || voicePlayer.hasPlaying) return
    this.messagePlayer ??= new SoundPlayer()
    if (this.allowBeep && !this.messagePlayer.isPlaying) void this.messagePlayer.openBriefly(messageRing)
    vibrate(VIBRATION_MS)
  }

  private keepMissed(message: Message) {
    if (!isTold(message)) return
    const key = message.groupID || message.sendID
    const known = this.missed.get(key)
    if (known) known.push(message)
    else this.missed.set(key, [message])
  }

  /** Only one message of each conversation alerts the user: the newest unread mention, or else the newest unread. */
  private async tellOfMissed() {
    const missed = [...this.missed.values()]
    this.missed.clear()
    for (const messages of missed) {
      const { unreadCount = messages.length } = (await conversationOf(messages[0]!)) ?? {}
      const unread = unreadCount > 0 ? messages.slice(-unreadCount) : []
      const mention = unread.findLast(
        (message) => mentionsMe(message, imEngine.userID) || mentionsAll(message),
      )
      const newest = mention ?? unread.at(-1)
      if (newest) await this.showNotification(newest)
    }
  }
}

/** Whether a message can alert the user at all. Most notices don't, nor do the user's own messages. */
function isTold({ sendID, contentType, attachedInfo }: Message): boolean {
  if (imEngine.userInfo?.globalRecvMsgOpt === NOTHING_AT_ALL) return false
  if (sendID === imEngine.userID || attachedInfo?.notSenderNotificationPush) return false
  return contentType < FIRST_NOTICE || LOUD_NOTICES.includes(contentType)
}

async function conversationOf({ sessionType, sendID, groupID }: Message): Promise<ConversationInfo | null> {
  const sourceID = sessionType === SessionType.single ? sendID : groupID
  return sourceID ? imEngine.getConversationWith({ sourceID, sessionType }) : null
}

function notificationOf(
  message: Message,
  conversation: ConversationInfo | null,
  reason: StillNotifyReason | null,
) {
  const { clientMsgID, sessionType, senderNickname } = message
  const groupName = sessionType === SessionType.single ? '' : conversation?.showName
  return {
    tag: clientMsgID,
    title: groupName || senderNickname || imTexts.appName,
    body: `${(reason && PREFIXES[reason]) ?? ''}${messageSummary(message, imEngine.userID)}`.trim(),
  }
}
