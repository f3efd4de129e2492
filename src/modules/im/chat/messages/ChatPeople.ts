import { observableShallow, runInAction } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

interface Person {
  userID: string
  nickname: string
  faceURL: string
}

/** The present names and avatars of the people in an open chat. Messages carry those from the day they were sent. */
export class ChatPeople {
  @observableShallow accessor known = new Map<string, Person>()
  /** People are looked up once: those who have left the group are never found. */
  private readonly asked = new Set<string>()

  constructor(private readonly chat: ChatController) {}

  /** A person has a new name or avatar. */
  update(person: Person) {
    this.known.set(person.userID, person)
  }

  /** Looks up the senders of messages that have been loaded. */
  async recall(messages: readonly Message[]) {
    const senders = [...new Set(messages.map(({ sendID }) => sendID))].filter((id) => !this.asked.has(id))
    if (senders.length === 0) return
    for (const userID of senders) this.asked.add(userID)
    try {
      const people = await this.find(senders)
      runInAction(() => {
        // A change that was reported while the question was on its way is newer than the answer.
        for (const person of people) if (!this.known.has(person.userID)) this.update(person)
      })
    } catch (error) {
      console.warn('Asking who writes in a chat:', error)
      for (const userID of senders) this.asked.delete(userID)
    }
  }

  private async find(userIDList: string[]): Promise<Person[]> {
    const { isGroupChat, conversationInfo } = this.chat
    if (isGroupChat) return imEngine.getGroupMembersInfo({ groupID: conversationInfo.groupID, userIDList })
    const me = imEngine.userInfo
    return [...(me ? [me] : []), ...(await imEngine.getFriendsInfo({ userIDList, filterBlack: false }))]
  }

  getNewestNickname({ sendID, senderNickname }: Message): string {
    return this.known.get(sendID)?.nickname ?? senderNickname
  }

  getNewestFaceURL({ sendID, senderFaceUrl }: Message): string {
    return this.known.get(sendID)?.faceURL ?? senderFaceUrl
  }
}
