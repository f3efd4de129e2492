import * as z from 'zod/mini'
import { text } from '@/api/records/atoms'
import { loadApplets } from '@/core/applets/loadApplets'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { toast } from '@/design/overlay/feedback'
import { openMedia } from '@/modules/im/messages/media/openMedia'
import { PreloadedVideoPage } from '@/modules/im/messages/media/PreloadedVideoPage'
import { previewPicture } from '@/modules/im/messages/media/previewPicture'
import { saveVideo } from '@/modules/im/messages/media/saveVideo'
import { playVoiceMessage } from '@/modules/im/messages/voice/playVoiceMessage'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message, UserInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { settings } from '@/settings'
import type { ChatController } from '../ChatController'
import { videoPreloads } from '../preload/videoPreloads'

/** What a tap on a message opens, by content type. Other types open nothing. */
const OPENINGS: Record<number, (message: Message, chat: ChatController) => unknown> = {
  // The viewer gets all messages, so that the user can go on to the chat's other pictures.
  [ContentType.picture]: (message, chat) => openMedia(message, chat.messageList.all),
  [ContentType.voice]: playVoiceMessage,
  [ContentType.video]: openVideo,
  [ContentType.file]: (message) => openMedia(message),
  [ContentType.location]: openPlace,
  [ContentType.custom]: openMeeting,
  [ContentType.face]: openSticker,
}

/** Opens what a message contains, after a tap on it. */
export function openMessage(chat: ChatController, message: Message) {
  void OPENINGS[message.contentType]?.(message, chat)
}

function openVideo(message: Message) {
  // Otherwise the voice would go on while the video plays.
  voicePlayer.stopAllPlaying()
  const player = videoPreloads.take(message.clientMsgID)
  if (!player) return openMedia(message)
  const { snapshotUrl, videoUrl } = message.videoElem!
  return PreloadedVideoPage.open({
    player,
    coverUrl: resourceUrls.buildAbsoluteUrl(snapshotUrl),
    onLongPress: () => void saveVideo({ url: videoUrl }),
  })
}

function openPlace({ locationElem }: Message) {
  if (!locationElem?.latitude && !locationElem?.longitude) return
  const { latitude, longitude, description } = locationElem
  return nav.to('/map_view', { latitude, longitude, address: description })
}

const MEETINGS: (number | undefined)[] = [CustomType.meetingInvitation, CustomType.meetingShare]

function openMeeting(message: Message) {
  const payload = parseCustomMessage(message)
  if (!MEETINGS.includes(payload?.customType)) return
  // Invitations to a planned meeting call its id `id`, all others `meetingId`.
  const { meetingId, id } = Object(payload?.data)
  const named = meetingId ?? id
  const isInvited = payload?.customType === CustomType.meetingInvitation
  if (typeof named === 'string') return nav.to('/meeting/detail', { meetingId: named, isInvited })
}

function openSticker({ faceElem }: Message) {
  // The address is used as it is, because stickers don't lie on the messaging server.
  const url = faceElem?.data
  if (url) return previewPicture(url)
}

/** Opens a person's profile. `forceCanAdd` lets the user add them as a friend whatever the group's rules say. */
export function viewUserInfo(
  { conversationInfo, isGroupChat, groupController }: ChatController,
  { userID, nickname, faceURL }: Pick<UserInfo, 'userID' | 'nickname' | 'faceURL'>,
  { forceCanAdd = false } = {},
) {
  // Some groups don't let members see each other's profiles. As long as this isn't known, profiles stay closed.
  const isClosed =
    isGroupChat && !groupController.isAdminOrOwner && groupController.groupInfo?.lookMemberInfo !== 0
  if (isClosed) return
  void nav.to('/user_profile_panel', {
    userID,
    nickname,
    faceURL,
    groupID: conversationInfo.groupID,
    forceCanAdd,
  })
}

/** Opens a gift from its card. */
export const tapTransferGift = (message: Message) => receive(message, 'id', 'pages/subscription/receive')

/** Opens a red envelope from its card. */
export const tapRedEnvelope = (message: Message) => receive(message, 'shareCode', 'pages/red-packet/receive')

function receive(message: Message, key: string, path: string) {
  const value = text.safeParse(parseCustomMessage(message)?.[key]).data
  if (!value) return toast(`缺少关键参数:${key}`)
  // `encodeURIComponent` throws if the text contains half of an emoji.
  const code = encodeURIComponent(value.replace(/\p{Surrogate}/gu, '\ufffd'))
  return openApplet(settings.giftAppletId, path, `${key}=${code}`)
}

const AppletShare = z.object({
  appletInfo: z.object({
    appletInfo: z.object({ appId: z.string(), appStartParams: z.object({ path: z.string() }) }),
  }),
})

/** Opens the mini-program of a card. */
export function tapAppletShare(message: Message) {
  const { data } = z.safeParse(AppletShare, parseCustomMessage(message))
  if (!data) return
  const { appId, appStartParams } = data.appletInfo.appletInfo
  return openApplet(appId, appStartParams.path)
}

const openApplet = async (appId: string, path: string, query?: string) =>
  (await loadApplets())?.open(appId, path, query)
