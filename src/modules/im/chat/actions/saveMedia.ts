import { resourceUrls } from '@/core/messaging/resourceUrls'
import { tellSaved } from '@/core/sharing/tellSaved'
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
  const texts = { saved: `${name}保存成功！`, failed: `${name}保存失败！` }
  const save = async () => {
    const file = await download(resourceUrls.buildAbsoluteUrl(urlOf(message)!))
    return saveToPhone(file, `萤伴_${Date.now()}.${endingOf(file.type) ?? ''}`)
  }
  try {
    await tellSaved(whileLoading(save, { text: `${name}保存中...` }), texts)
  } finally {
    saving.delete(name)
  }
}
