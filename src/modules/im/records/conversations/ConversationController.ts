import { computed, observable, observableShallow, runInAction, when } from 'mobx'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { settings } from '@/settings'
import { knownList } from '../knownList'
import { MessagingSession } from '../MessagingSession'
import { Conversation, type ConversationRow } from './Conversation'
import { FoldedConversations } from './FoldedConversations'

interface ChatTarget {
  /** The chat is named by one of these three. */
  conversationInfo?: ConversationInfo
  userID?: string
  groupID?: string
  /** If true, leaving the chat leads to the tabs, whatever pages were open before. */
  offUntilHome?: boolean
  /** The message that the chat shows first. */
  searchMessage?: Message
}

/** The conversations of the signed-in user. All chats are opened here, by `toChat`. */
export class ConversationController implements Lifecycle {
  /** False if the list may be empty only because nothing has come yet; undefined until it has been read. */
  @observable accessor isKnown: boolean | undefined

  @observableShallow private accessor conversations = new Map<string, Conversation>()
  /** All conversations, even those that are no longer listed. A page that holds one sees when it comes back. */
  private readonly known = new Map<string, Conversation>()
  private readonly folded = new FoldedConversations(() => this.foldedList)
  private readonly im = find(MessagingSession)
  private readonly life = new AbortController()
  private readonly loads = new Newest()
  /**
   * What the engine reports while all conversations are being read, by id; null for a deleted one. It may be newer than
   * the answer.
   */
  private reported: Map<string, ConversationInfo | null> | null = null

  /** The rows of the messages tab. */
  @computed({ equals: isSameOrder }) get conversationList(): ConversationRow[] {
    const rows: ConversationRow[] = [...this.conversations.values()].filter(({ isFolded }) => !isFolded)
    return sorted(this.foldedList.length > 0 ? [...rows, this.folded] : rows)
  }

  @computed({ equals: isSameOrder }) get foldedList(): ConversationRow[] {
    return sorted([...this.conversations.values()].filter(({ isFolded }) => isFolded))
  }

  onInit() {
    const { signal } = this.life
    imEngine.on('newConversation', (list) => this.onChanged(list), signal)
    imEngine.on('conversationChanged', (list) => this.onChanged(list), signal)
    imEngine.on('conversationDeleted', (ids) => this.onDeleted(ids), signal)
    for (const end of ['syncFinish', 'syncFailed'] as const)
      imEngine.on(end, ({ reInstall }) => reInstall && this.onRefresh(), signal)
    when(
      () => this.im.userID !== '',
      () => void this.onRefresh(),
      { signal },
    )
  }

  onClose() {
    this.life.abort()
  }

  /** Reads all conversations again. */
  async onRefresh() {
    this.reported = new Map()
    const all = await this.loads.of(knownList(() => imEngine.getAllConversations()))
    if (all === undefined) return
    const stored = (all ?? []).map((info) => [info.conversationID, info] as const)
    const listed = new Map([...stored, ...this.reported])
    this.reported = null
    runInAction(() => {
      this.isKnown = all !== null
      for (const id of [...this.conversations.keys()]) if (!listed.get(id)) this.conversations.delete(id)
      this.merge([...listed.values()].filter((info) => info !== null))
    })
  }

  /** The one object for a conversation that all views share. `info` is used if it isn't known yet. */
  conversationOf(info: ConversationInfo): Conversation {
    const { conversationID } = info
    let conversation = this.known.get(conversationID)
    if (!conversation) {
      conversation = new Conversation(info)
      this.known.set(conversationID, conversation)
    }
    return conversation
  }

  /** Opens a chat and waits until it closes. */
  async toChat({ offUntilHome = true, searchMessage, ...target }: ChatTarget) {
    const conversationInfo = target.conversationInfo ?? (await nav.ifStillHere(conversationWith(target)))
    if (!conversationInfo) return
    const { conversationID, conversationType } = conversationInfo
    // System notices have no chat to open. Without this, they would count as unread for ever.
    if (conversationType === SessionType.notice) return imEngine.markAsRead(conversationID)
    if (conversationID === FoldedConversations.ID) return nav.to('/folded_conversations')
    const args = { conversationInfo, searchMessage }
    await (offUntilHome ? nav.offUntil('/', '/chat', args) : nav.to('/chat', args))
  }

  private onChanged(list: ConversationInfo[]) {
    for (const info of list) this.reported?.set(info.conversationID, info)
    runInAction(() => this.merge(list))
  }

  private onDeleted(ids: string[]) {
    runInAction(() => {
      for (const id of ids) {
        this.reported?.set(id, null)
        this.conversations.delete(id)
      }
    })
  }

  private merge(list: ConversationInfo[]) {
    for (const info of list) {
      info.faceURL = movedFace(info.faceURL)
      const conversation = this.conversationOf(info)
      conversation.info = info
      this.conversations.set(info.conversationID, conversation)
    }
  }
}

/** The list is only drawn again if the order changes, not for every change of a row. */
function isSameOrder(before: ConversationRow[], after: ConversationRow[]): boolean {
  return before.length === after.length && before.every((row, at) => row === after[at])
}

/** Sorted in the engine's order. */
function sorted(rows: ConversationRow[]): ConversationRow[] {
  const rowOf = new Map(rows.map((row) => [row.info, row]))
  return imEngine.sortConversations([...rowOf.keys()]).map((info) => rowOf.get(info)!)
}

async function conversationWith({ userID, groupID }: ChatTarget): Promise<ConversationInfo | undefined> {
  const sourceID = userID || groupID
  if (!sourceID) return
  const sessionType = userID ? SessionType.single : SessionType.group
  return whileLoading(() => imEngine.getConversationWith({ sourceID, sessionType }), { look: showRing })
}

function movedFace(faceURL: string): string {
  const { from, to } = settings.movedFaces
  return from ? faceURL.replace(from, () => to) : faceURL
}
