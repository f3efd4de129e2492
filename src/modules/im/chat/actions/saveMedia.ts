import { resourceUrls } from '@/core/messaging/resourceUrls'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { download, endingOf } from '@/platform/files'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { saveToPhone } from '@/platform/saveToPhone'

const KINDS = {
  [ContentType.picture]: { name: '图片', urlOf: ({ pictureElem }: Message) => pictureElem?.bigPicture.url },
  [ContentType.video]: { name: '视频', urlOf: ({ videoElem }: Message) => videoElem?.videoUrl },
}
const kindOf = ({ contentType }: Message) => KINDS[contentType as keyof typeof KINDS]

/** The kinds of media that are being saved now, so that a second tap doesn't save the same one twice. */
const saving = new Set<string>()

export const isMedia = (message: Message) => !!kindOf(message)

/** Saves the picture or video of a message to the phone, and tells the user whether that worked. */
export async function saveMedia(message: Message) {
  const { name, urlOf } = kindOf(message)
  if (saving.has(name)) return
  saving.add(name)
  const save = async () => {
    const file = await download(resourceUrls.buildAbsoluteUrl(urlOf(message)!))
    return saveToPhone(file, `萤伴_${Date.now()}.${endingOf(file.type) ?? ''}`)
  }
  try {
    const result = await whileLoading(save, { text: `${name}保存中...` })
    if (result !== 'offered') toast(`${name}保存${result === 'saved' ? '成功' : '失败'}！`)
  } catch (error) {
    console.warn('Saving what a message shows:', error)
    toast(`${name}保存失败！`)
  } finally {
    saving.delete(name)
  }
}
