import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { toast } from '@/design/overlay/feedback'
import { ChatTargets, keyOf } from '@/modules/im/choosing/targets/ChatTargets'
import { SessionType } from '@/platform/im_engine/codes'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The page on which the user chooses friends and groups for a meeting. */
export class SelectParticipantsController extends ChatTargets {
  private readonly page = find(OpenPage)

  /** `ids` are the people and groups that are chosen already. */
  constructor(ids: string[]) {
    super()
    // Until friends and groups are loaded nobody knows which of them an id belongs to. So it is marked as both, and the
    // wrong mark has no effect.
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
