import { observable } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { InputPanels } from '@/modules/im/composer/InputPanels'
import { TextEditing } from '@/modules/im/composer/TextEditing'
import { imEngine } from '@/platform/im_engine'
import { ContentType, MAX_CONTENT_LENGTH } from '@/platform/im_engine/codes'
import { elementOf, type Message, revokedInfoSchema } from '@/platform/im_engine/records'
import type { Lifecycle } from '@/platform/registry'
import type { ChatController } from '../ChatController'
import { verifyGroupPasswordCode } from '../group/verifyGroupPasswordCode'
import type { Target } from '../messages/ChatSending'
import { revokedMessages } from '../messages/revokedMessages'
import type { Written } from '../messages/writtenIn'
import { HoldToTalk } from '../voice/HoldToTalk'
import { AtUserMap, MAX_MENTIONS } from './AtUserMap'
import { Attachments } from './attachments/Attachments'
import { Draft } from './Draft'
import { showAtMemberSheet } from './members/showAtMemberSheet'
import { TextsOnTheirWay } from './TextsOnTheirWay'

/** After this time without a key of theirs, the other person counts as no longer writing. */
const TYPING_SHOWN_MS = 800
/** The height of the panel with emojis and stickers, tabs included. */
const EMOJIS_HEIGHT = 294
/** The members' sheet waits this long, so that the keyboard is already leaving when it opens. */
const KEYBOARD_LEAVES_MS = 100

/** The field of an open chat and everything that is sent from it. */
export class ChatInputController implements Lifecycle {
  readonly field = new TextEditing()
  readonly panels = new InputPanels(this.field, EMOJIS_HEIGHT)
  readonly atUserMap = new AtUserMap()
  readonly attachments: Attachments
  readonly holdToTalk: HoldToTalk
  readonly draft: Draft
  readonly textsOnTheirWay: TextsOnTheirWay
  /** "对方正在输入..." while the other person writes, otherwise "". */
  @observable accessor typingText = ''

  private typingTimer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly chat: ChatController) {
    this.attachments = new Attachments(chat)
    this.holdToTalk = new HoldToTalk(chat)
    this.draft = new Draft(chat, this.field)
    this.textsOnTheirWay = new TextsOnTheirWay(chat)
  }

  onInit() {
    this.draft.restore()
    this.field.onChange = (before) => this.onTextChange(before)
    this.takeBackLost().catch((error) => console.warn('Looking for texts that were never stored:', error))
  }

  onClose() {
    clearTimeout(this.typingTimer)
    this.draft.save()
    this.field.blur()
  }

  // ---- sending ----

  /** Sends `text`. Without it, sends the field's text with its quote and mentions, and clears the field. */
  async sendTextMsg(text = '') {
    const content = text || this.field.text.trim()
    if (!content) return
    if (this.chat.isGroupChat) void verifyGroupPasswordCode(content)
    const message = text ? await imEngine.createTextMessage(text) : await this.createFromField(content)
    if (isTooLong(message)) return toast('消息太长，请分成几条发送')
    this.textsOnTheirWay.add(message)
    if (!text) this.resetAfterSend()
    await this.chat.sendMessage(message, { isSafe: true })
  }

  async sendVoiceMsg(duration: number, soundPath: string) {
    const { muteText } = this.chat.groupController
    if (muteText) return toast(muteText)
    if (duration === 0) return toast('说话时间太短了')
    await this.chat.sendMessage(await imEngine.createVoiceMessage({ soundPath, duration }))
  }

  /** Forwards a message. Answers whether the copy has arrived. */
  async sendForwardMsg(message: Message, target: Target) {
    const sent = await this.chat.sending.whenSent(message)
    if (!sent) return false
    return this.chat.sendMessage(await imEngine.createForwardMessage(sent), target)
  }

  /** Sends the text that goes before forwarded messages. Answers whether it has arrived. */
  async sendForwardRemarkMsg(text: string, target: Target) {
    return this.chat.sendMessage(await imEngine.createTextMessage(text), target)
  }

  private createFromField(text: string): Promise<Message> {
    const quoteMessage = this.chat.quoteMsg ?? undefined
    const atUserInfoList = this.chat.isGroupChat ? this.atUserMap.in(text) : []
    if (atUserInfoList.length > 0) {
      const atUserIDList = atUserInfoList.map(({ atUserID }) => atUserID)
      return imEngine.createAtTextMessage({ text, atUserIDList, atUserInfoList, quoteMessage })
    }
    if (quoteMessage) return imEngine.createQuoteMessage({ quoteText: text, quoteMessage })
    return imEngine.createTextMessage(text)
  }

  private resetAfterSend() {
    this.clearInput()
    this.dropQuote()
    this.draft.forget()
  }

  dropQuote() {
    this.chat.quoteMsg = null
  }

  clearInput() {
    this.atUserMap.clear()
    this.field.set('')
  }

  /** Closes the panels below the field. */
  closeToolbox() {
    this.panels.close()
  }

  // ---- typing ----

  private onTextChange(before: string) {
    this.draft.saveSoon()
    // The field is also emptied by sending, which doesn't mean that the user writes.
    if (!this.field.isEmpty) this.tellTyping()

    if (!this.chat.isGroupChat) return
    const { text, cursor } = this.field
    if (text.length === before.length + 1 && text[cursor - 1] === '@') void this.atMembers(cursor - 1)
    if (text.length === before.length - 1) this.deleteTagBefore(cursor)
  }

  private tellTyping() {
    if (!this.chat.isSingleChat) return
    // Nobody misses it if it is lost.
    imEngine.tellTyping(this.chat.conversationInfo.conversationID).catch(() => {})
  }

  /** The other person is writing. */
  onInputStateChanged({ userID, conversationID }: { userID: string; conversationID: string }) {
    const { conversationInfo, isSingleChat } = this.chat
    if (!isSingleChat || conversationID !== conversationInfo.conversationID) return
    if (userID !== conversationInfo.userID) return
    this.typingText = '对方正在输入...'
    clearTimeout(this.typingTimer)
    this.typingTimer = setTimeout(() => {
      this.typingText = ''
    }, TYPING_SHOWN_MS)
  }

  // ---- mentions ----

  /** The user has deleted the space behind a mention, so the whole mention goes. */
  private deleteTagBefore(cursor: number) {
    const { text } = this.field
    const length = this.atUserMap.tagAtEndOf(text.slice(0, cursor))
    if (length) this.field.set(text.slice(0, cursor - length) + text.slice(cursor), cursor - length)
  }

  /** The user has typed an "@". It is replaced by mentions of the members whom they choose. */
  private async atMembers(place: number) {
    const { field, atUserMap, chat } = this
    const { text } = field
    field.restore(text.slice(0, place) + text.slice(place + 1), place)
    field.blur()
    await new Promise((resolve) => setTimeout(resolve, KEYBOARD_LEAVES_MS))
    if (chat.signal.aborted) return
    const chosen = (await showAtMemberSheet(chat.conversationInfo.groupID)) ?? []
    if (chat.signal.aborted) return
    const kept = chosen.slice(0, MAX_MENTIONS - atUserMap.in(field.text).length)
    if (kept.length < chosen.length) toast(`最多@${MAX_MENTIONS}人，部分未添加`)
    if (kept.length > 0)
      field.insert(kept.map(({ userID, nickname }) => atUserMap.mention(userID, nickname || userID)).join(''))
    field.focus()
  }

  /** Mentions the sender of a message in the field. */
  onLongPressAvatar(message: Message) {
    const { field, atUserMap, chat } = this
    const name = chat.people.getNewestNickname(message).trim()
    if (!chat.isGroupChat || !message.sendID || message.sendID === imEngine.userID || !name) return
    const mentioned = atUserMap.in(field.text)
    if (mentioned.some(({ atUserID }) => atUserID === message.sendID)) field.set(field.text)
    else if (mentioned.length >= MAX_MENTIONS) return toast(`最多@${MAX_MENTIONS}人`)
    else field.insert(atUserMap.mention(message.sendID, name))
    field.focus()
  }

  // ---- writing a message anew ----

  /** The page was loaded anew before these texts were stored: they stand in the field again, before what it holds. */
  private async takeBackLost() {
    const lost = await this.textsOnTheirWay.findLost()
    if (lost.length === 0 || this.chat.signal.aborted) return
    const texts = [...lost.map(({ written }) => this.takeBack(written)), this.field.text]
    this.field.restore(texts.filter(Boolean).join('\n'))
    this.draft.save()
    for (const { clientMsgID } of lost) this.textsOnTheirWay.remove(clientMsgID)
  }

  /** Puts the text of a message that was taken back into the field. `message` is the notice in its place. */
  async reEditMessage({ notificationElem }: Message) {
    const { field } = this
    const { clientMsgID } = revokedInfoSchema.parse(JSON.parse(notificationElem?.detail || '{}'))
    const revoked = await revokedMessages.read(clientMsgID)
    if (!revoked || this.chat.signal.aborted) return
    field.set(field.text + this.takeBack(revoked))
    field.focus()
  }

  /** Restores mentions and quote of such a message, and returns its text. */
  private takeBack({ contentType, content }: Written): string {
    switch (contentType) {
      case ContentType.text:
        return content.content
      case ContentType.atText:
        for (const { atUserID, groupNickname } of content.atUsersInfo)
          this.atUserMap.set(atUserID, groupNickname)
        if (content.quoteMessage) this.chat.quoteMsg = content.quoteMessage
        return content.text
      case ContentType.quote:
        this.chat.quoteMsg = content.quoteElem?.quoteMessage ?? null
        return content.quoteElem?.text ?? ''
    }
  }
}

/** The server's limit counts the quoted message too. */
const isTooLong = (message: Message) =>
  JSON.stringify(message[elementOf[message.contentType]!]).length > MAX_CONTENT_LENGTH
