import { resourceUrls } from '@/core/messaging/resourceUrls'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { toast } from '@/design/overlay/feedback'
import { type WeChatContent, weChat } from '@/platform/companion_apps/weChat'
import { download } from '@/platform/files'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

const FROM_US = '来自 萤伴'

/** Shares a message with a chat in WeChat. */
export async function shareMessageToWeChat(message: Message): Promise<void> {
  if (!(await weChatAccess.checkInstalled())) return
  const content = await contentOf(message)
  if (typeof content === 'string') toast(content)
  else await weChat.share(content, 'chat')
}

/** What WeChat gets of a message; a string if it can't be shared, which tells the user why. */
async function contentOf(message: Message): Promise<WeChatContent | string> {
  const { contentType, textElem, pictureElem, videoElem, fileElem } = message
  const absolute = resourceUrls.buildAbsoluteUrl<string>
  switch (contentType) {
    case ContentType.text:
      return textElem?.content ? { kind: 'text', text: textElem.content } : '消息内容为空'
    case ContentType.picture: {
      const url = pictureElem?.bigPicture.url || pictureElem?.sourcePicture.url
      if (!url) return '图片地址为空'
      const picture = await download(absolute(url)).catch(() => null)
      return picture ? { kind: 'picture', picture } : '图片下载失败'
    }
    case ContentType.video:
      if (!videoElem?.videoUrl) return '视频地址为空'
      if (!videoElem.snapshotUrl) return '视频封面为空'
      return {
        kind: 'video',
        url: absolute(videoElem.videoUrl),
        coverUrl: absolute(videoElem.snapshotUrl),
        title: '分享视频',
        description: FROM_US,
      }
    case ContentType.file:
      if (!fileElem?.sourceUrl) return '文件地址为空'
      return {
        kind: 'file',
        url: absolute(fileElem.sourceUrl),
        title: fileElem.fileName || '文件',
        description: FROM_US,
      }
    default:
      return '该消息类型暂不支持分享微信'
  }
}
