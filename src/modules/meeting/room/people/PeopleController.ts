import { computed, observable } from 'mobx'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MeetingQuestion } from '@/design/dialog/MeetingQuestion'
import { toast } from '@/design/overlay/feedback'
import { invitationFromRoom, inviteToMeeting } from '@/modules/meeting/share/inviteToMeeting'
import { nav } from '@/platform/navigation'
import type { Command, MeetingRoomController } from '../MeetingRoomController'
import type { Participant } from '../Participant'

const MUTING_IS_FOR_LEADERS = '仅主持人/管理员可管理他人静音'

/**
 * What the host and admins can do to the people in a meeting. The methods answer whether the server has done it, and
 * tell the user if not. The change itself comes as a signal from the server, as it does on all phones.
 */
export class PeopleController {
  @observable accessor keyword = ''

  constructor(readonly room: MeetingRoomController) {}

  @computed get filteredParticipants(): Participant[] {
    const keyword = this.keyword.trim().toLowerCase()
    return this.room.state.onlineUsers.filter(({ displayName, userId }) =>
      [displayName, userId].some((text) => text.toLowerCase().includes(keyword)),
    )
  }

  async toggleMute(user: Participant): Promise<boolean> {
    const { media, state } = this.room
    if (user !== state.me)
      return this.lead((signalling) => signalling.muteUser(user.hasAudio, user.userId), MUTING_IS_FOR_LEADERS)
    void media.toggleMute()
    return true
  }

  /**
   * Opens or closes a microphone from a person's sheet. Only the host and admins may do that there: other users can't
   * switch even their own microphone.
   */
  async manageMute(user: Participant): Promise<boolean> {
    return this.mayLead(MUTING_IS_FOR_LEADERS) && this.toggleMute(user)
  }

  async muteAll() {
    const isSure = await askToConfirm({
      look: MeetingQuestion,
      title: '全体静音',
      message: '所有以及新加入的成员将被静音',
      confirmText: '确认',
    })
    if (isSure) await this.lead((signalling) => signalling.muteUser(true), '仅主持人/管理员可操作全体静音')
  }

  async unmuteAll() {
    await this.lead((signalling) => signalling.muteUser(false), '仅主持人/管理员可操作解除静音')
  }

  toggleChatMute({ userId, isChatMuted }: Participant): Promise<boolean> {
    return this.lead((signalling) => signalling.chatMuteUser(userId, !isChatMuted))
  }

  toggleAdmin({ userId, isAdmin }: Participant): Promise<boolean> {
    return this.lead((signalling) => signalling.setRole(userId, isAdmin ? 'guest' : 'admin'))
  }

  async removeFromMeeting({ userId, displayName }: Participant): Promise<boolean> {
    const isSure = await askToConfirm({
      look: MeetingQuestion,
      title: '移出会议',
      message: ['确定将 ', displayName, ' 移出会议？'],
      confirmText: '移出会议',
    })
    return (
      isSure === true &&
      this.lead((signalling) => signalling.removeUser(userId), '仅主持人/管理员可移除参会人')
    )
  }

  async blacklist({ userId, displayName }: Participant): Promise<boolean> {
    const isSure = await askToConfirm({
      look: MeetingQuestion,
      title: '拉黑确认',
      message: ['确定要将 ', displayName, ' 拉黑吗？\n拉黑后该用户将被踢出会议且无法再次加入。'],
      confirmText: '拉黑',
    })
    return isSure === true && this.lead((signalling) => signalling.blacklistUser(userId))
  }

  async transferHost({ userId, displayName }: Participant) {
    const isSure = await askToConfirm({
      look: MeetingQuestion,
      title: '转让主持人',
      message: ['确定将 ', displayName, ' 设为会议主持人'],
      confirmText: '确认转让',
      dismissible: false,
    })
    if (isSure) await this.room.leaving.transferHost(userId)
  }

  rename(nickname: string): Promise<boolean> {
    return this.ask((signalling) => signalling.rename(nickname))
  }

  async inviteFriends() {
    const { args, state } = this.room
    const { roomId, roomTitle, meetingId = '', userName, avatarUrl } = args
    const present = state.onlineUsers.map(({ userId }) => userId)
    const chosen = (await nav.to('/meeting/select_participants', present)) ?? []
    const invited = chosen.filter(({ userId }) => !state.find(userId))
    const hostId = state.currentHostId
    const room = { meetingId, roomId, roomTitle, hostId, userName, avatarUrl: avatarUrl ?? '' }
    await inviteToMeeting(invitationFromRoom(room, chosen), invited)
  }

  private async lead(command: Command, refusal?: string): Promise<boolean> {
    return this.mayLead(refusal) && this.ask(command)
  }

  /** Whether the user may do this. Asked after each dialog, since the role may have been lost while it was open. */
  private mayLead(refusal = tryAgainText): boolean {
    const { isHostOrAdmin } = this.room.state
    if (!isHostOrAdmin) toast(refusal)
    return isHostOrAdmin
  }

  private async ask(command: Command): Promise<boolean> {
    const isDone = await this.room.ask(command)
    if (!isDone && !this.room.signal.aborted) toast(tryAgainText)
    return isDone
  }
}
