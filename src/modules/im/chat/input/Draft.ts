import { reaction } from 'mobx'
import type { TextEditing } from '@/modules/im/composer/TextEditing'
import { imEngine } from '@/platform/im_engine'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { preferences } from '@/platform/preferences/preferences'
import type { ChatController } from '../ChatController'

const DELAY_MS = 300

/** What stands unsent in the field of a chat, kept for the next time. */
export class Draft {
  private key = ''
  /** What the field took from the conversation's record. */
  private taken?: string
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly chat: ChatController,
    private readonly field: TextEditing,
  ) {}

  restore() {
    const { conversationID, draftText } = this.chat.conversationInfo
    this.key = `${imEngine.userID}_draft_${conversationID}`
    const unsaved = preferences.get<string>(this.key)
    this.field.restore(unsaved ?? draftText)
    if (unsaved === undefined) this.taken = draftText
    else this.save()
    // The page may never come back from the background.
    const end = reaction(
      () => lifecycle.isInFront,
      (isInFront) => {
        if (!isInFront) void this.save()
      },
    )
    this.chat.signal.addEventListener('abort', end)
  }

  /** The record that the page was opened with has been read anew. */
  refresh() {
    if (this.field.text === this.taken) this.field.restore(this.chat.conversationInfo.draftText)
  }

  saveSoon() {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.save(), DELAY_MS)
  }

  /** It is being sent: nobody finds it again as a draft. The store has the message to keep first. */
  forget() {
    preferences.set(this.key, '')
    this.saveSoon()
  }

  save() {
    clearTimeout(this.timer)
    const { key } = this
    const { text: draftText } = this.field
    imEngine
      .setConversationDraft({ conversationID: this.chat.conversationInfo.conversationID, draftText })
      .then(() => preferences.get(key) === draftText && preferences.remove(key))
      .catch((error) => console.warn('Saving a draft:', error))
    // The engine's store takes a moment, which a page that is being closed doesn't have.
    preferences.set(key, draftText)
  }
}
