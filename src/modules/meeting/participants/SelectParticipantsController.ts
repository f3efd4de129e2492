import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { toast } from '@/design/overlay/feedback'
import { ChatTargets, keyOf } from '@/modules/im/choosing/targets/ChatTargets'
import { SessionType } from '@/platform/im_engine/codes'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** Who takes part in a meeting: friends and groups of the user's choice. */
export class SelectParticipantsController extends ChatTargets {
  private readonly page = find(OpenPage)

  /** With the ids of those who are chosen already. */
  constructor(ids: string[]) {
    super()
    // Whether an id is a friend's or a group's shows once they are here.
    for (const sourceID of ids)
      for (const sessionType of [SessionType.single, SessionType.group])
        this.chosen.add(keyOf({ sessionType, sourceID }))
  }

  confirmSelection() {
    const { checkedList } = this
    if (!checkedList.length) return toast('请选择参会人')
    const participants: ParticipantInfo[] = checkedList.map((target) => ({
      userId: target.sourceID,
      faceUrl: target.faceURL,
      nickname: target.publicName,
      memberCount: target.memberCount,
      isGroup: target.sessionType === SessionType.group,
    }))
    this.page.close(participants)
  }
}
