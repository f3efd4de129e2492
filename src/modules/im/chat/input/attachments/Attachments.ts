import { chooseFromAlbum } from '@/design/media/picker/chooseFromAlbum'
import { toast } from '@/design/overlay/feedback'
import { requestPermission } from '@/design/permission/requestPermission'
import { imTexts } from '@/design/strings/imTexts'
import type { ChatController } from '@/modules/im/chat/ChatController'
import { friendOf } from '@/modules/im/records/people/friendOf'
import { localFiles } from '@/platform/files'
import { imEngine } from '@/platform/im_engine'
import { MAX_FILE_BYTES } from '@/platform/im_engine/codes'
import { nav } from '@/platform/navigation'
import { openCamera, pickFiles } from '@/platform/pickers'
import { TOO_LARGE } from '../../messages/ChatSending'
import { mayBeSent } from './mayBeSent'
import { sendMedia } from './sendMedia'

const MAX_PICTURES = 9

/** Everything that the toolbox of a chat can send. */
export class Attachments {
  constructor(private readonly chat: ChatController) {}

  async onTapAlbum() {
    if (!(await requestPermission('photos', { reasonFirst: false }))) return
    const choice = await chooseFromAlbum({ limit: MAX_PICTURES, check: mayBeSent })
    if (choice) await sendMedia(this.chat, choice.files, choice)
  }

  async onTapCamera() {
    const file = await openCamera({ video: true, onTooShort: () => toast(imTexts.tapTooShort) })
    if (file) await sendMedia(this.chat, [file])
  }

  async onTapFile() {
    const [file] = await pickFiles()
    if (!file) return
    if (file.size > MAX_FILE_BYTES) return toast(TOO_LARGE)
    const filePath = localFiles.pathOf(file)
    await this.chat.sendMessage(await imEngine.createFileMessage({ filePath, fileName: file.name }))
  }

  /** Sends somebody's contact card, after a text if the user adds one. */
  async onTapUserCard() {
    const choice = await nav.to('/chat/forward_select', {
      onlyFriends: true,
      allowMulti: false,
      scene: 'sendUserCard',
    })
    const userID = choice?.checkedList[0]?.userID
    const remark = choice?.customEx?.trim()
    if (remark) await this.chat.inputController.sendTextMsg(remark)
    if (userID) await this.sendCarte(userID)
  }

  private async sendCarte(userID: string) {
    const friend = await friendOf(userID)
    if (!friend) return
    const { nickname, faceURL } = friend
    await this.chat.sendMessage(await imEngine.createCardMessage({ userID, nickname, faceURL }))
  }

  /** Plans a meeting with the people of this chat. */
  async onTapMeeting() {
    const { conversationInfo, isGroupChat, groupController } = this.chat
    const { userID, groupID, faceURL } = conversationInfo
    const nickname = (!isGroupChat && (await friendOf(userID))?.nickname) || this.chat.nickname
    return nav.to('/meeting/create', {
      targetName: nickname,
      participant: {
        userId: isGroupChat ? groupID : userID,
        faceUrl: faceURL,
        nickname,
        memberCount: isGroupChat ? groupController.memberCount : 1,
        isGroup: isGroupChat,
      },
    })
  }

  /** Sends a place that the user chooses on the map. */
  async onTapLocation() {
    if (!(await requestPermission('location', { reasonFirst: false }))) return
    const place = await nav.to('/chat_location')
    if (!place) return
    const { latitude, longitude, name } = place
    await this.chat.sendMessage(
      await imEngine.createLocationMessage({ latitude, longitude, description: name }),
    )
  }
}
