import { observableShallow, runInAction } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

interface Person {
  userID: string
  nickname: string
  faceURL: string
}

/** Who writes in an open chat, under today's names and faces: messages carry those of the day they were sent. */
export class ChatPeople {
  @observableShallow accessor memberInfoMap = new Map<string, Person>()
  /** Whoever has left a group isn't found there, and is asked for once. */
  private readonly asked = new Set<string>()

  constructor(private readonly chat: ChatController) {}

  /** Somebody has another name or face. */
  update(person: Person) {
    this.memberInfoMap.set(person.userID, person)
  }

  /** Messages of other days have come. */
  async recall(messages: readonly Message[]) {
    const senders = [...new Set(messages.map(({ sendID }) => sendID))].filter((id) => !this.asked.has(id))
    if (senders.length === 0) return
    for (const userID of senders) this.asked.add(userID)
    try {
      const people = await this.find(senders)
      runInAction(() => {
        // What has been told of somebody since the question is newer than the answer.
        for (const person of people) if (!this.memberInfoMap.has(person.userID)) this.update(person)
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
    return this.memberInfoMap.get(sendID)?.nickname ?? senderNickname
  }

  getNewestFaceURL({ sendID, senderFaceUrl }: Message): string {
    return this.memberInfoMap.get(sendID)?.faceURL ?? senderFaceUrl
  }
}
