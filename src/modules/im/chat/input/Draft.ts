import { reaction } from 'mobx'
import type { TextEditing } from '@/modules/im/composer/TextEditing'
import { imEngine } from '@/platform/im_engine'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { preferences } from '@/platform/preferences/preferences'
import type { ChatController } from '../ChatController'

const DELAY_MS = 300

/** The unsent text of a chat, kept until the chat is opened again. */
export class Draft {
  private key = ''
  /** The draft from the conversation's record, if the field was filled with it. */
  private taken?: string
  /** The draft in the conversation's record; undefined while this page changes it. */
  private saved?: string
  /** How often the draft has been saved: what becomes of an older save doesn't count. */
  private saves = 0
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
    if (unsaved === undefined) this.taken = this.saved = draftText
    else this.save()
    // The application may be closed while it is in the background.
    const end = reaction(
      () => lifecycle.isInFront,
      (isInFront) => {
        if (!isInFront) void this.save()
      },
    )
    this.chat.signal.addEventListener('abort', end)
  }

  /** The conversation has been read again: the field takes its draft, unless the user has written meanwhile. */
  refresh() {
    if (this.field.text !== this.taken) return
    this.saved = this.chat.conversationInfo.draftText
    this.field.restore(this.saved)
  }

  saveSoon() {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.save(), DELAY_MS)
  }

  /** The text is being sent, so it is no draft any more. The engine has to store the message before its draft goes. */
  forget() {
    preferences.set(this.key, '')
    this.saveSoon()
  }

  save() {
    clearTimeout(this.timer)
    const { key } = this
    const { text: draftText } = this.field
    const save = ++this.saves
    const onSaved = () => {
      // Something newer is on its way to the record, or another tab's text.
      if (save !== this.saves || preferences.get(key) !== draftText) return
      preferences.remove(key)
      this.saved = draftText
    }
    // Nothing was written here: another tab may have kept a draft since.
    if (draftText === this.saved) return onSaved()
    this.saved = undefined
    imEngine
      .setConversationDraft({ conversationID: this.chat.conversationInfo.conversationID, draftText })
      .then(onSaved)
      .catch((error) => console.warn('Saving a draft:', error))
    // A page that is closing has no time to wait for the engine's store, so the text is also kept here.
    preferences.set(key, draftText)
  }
}
