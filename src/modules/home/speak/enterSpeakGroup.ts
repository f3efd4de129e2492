import { Apis } from '@/api/Apis'
import { Messaging } from '@/core/messaging/Messaging'
import { ServerParameters } from '@/core/parameters/ServerParameters'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { imEngine } from '@/platform/im_engine'
import { JoinSource } from '@/platform/im_engine/codes'
import { find } from '@/platform/registry'

/** Opens the chat of the group that the home tab advertises. A user who isn't a member joins it first. */
export async function enterSpeakGroup() {
  const groupID = find(ServerParameters).speakConfig.groupID.trim()
  if (!groupID) return toast('群聊配置异常')
  const refusal = await whileLoading(() => enter(groupID), { look: showRing })
  if (refusal) return toast(refusal)
  await find(ConversationController).toChat({ groupID, offUntilHome: false })
}

/** Makes the user a member of the group. Answers the reason if that isn't possible, otherwise nothing. */
async function enter(groupID: string): Promise<string | void> {
  await find(Messaging).ready()
  const { userID } = imEngine
  // If the server doesn't answer, the user may try to join: the group itself refuses users whom it has blocked.
  const isBlocked = await Apis.imGroupInBlack({ groupID, userID }, { quiet: true }).catch(() => false)
  if (isBlocked) return '您已被言叙叙拉黑，无法加入!'
  if (await imEngine.isJoinedGroup(groupID)) return
  try {
    await imEngine.joinGroup({ groupID, reason: '', joinSource: JoinSource.searched })
  } catch (error) {
    console.warn('Joining the group of the home tab:', error)
    return '加入群聊失败'
  }
  if (!(await imEngine.isJoinedGroup(groupID))) return '已发送入群申请，请通过后进入'
}
