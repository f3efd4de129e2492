import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { allowImageType } from '@/modules/im/messages/media/mediaTypes'
import { pictureSize, videoInfo } from '@/platform/compress'
import { localFiles, mimeTypeOf } from '@/platform/files'

const MAX_VIDEO_S = 300
/** As many as the best cameras of phones have. To show or shrink a larger picture takes more memory than phones give. */
const MAX_PIXELS = 200_000_000
export const UNREADABLE_VIDEO = '无法读取该视频，请换一个'

const typeOf = ({ type, name }: File) => type || mimeTypeOf(name)

export const isVideo = (file: File) => typeOf(file)?.startsWith('video/') ?? false

/** Whether a picture or video can be sent. Tells the user if it can't. */
export async function mayBeSent(file: File): Promise<boolean> {
  const refusal = await (isVideo(file) ? refusalOfVideo(file) : refusalOfPicture(file))
  if (refusal) toast(refusal)
  return !refusal
}

/** The file's type isn't enough: a picture that this phone can't show can't be sent. */
async function refusalOfPicture(file: File) {
  const { width, height } = await pictureSize(localFiles.pathOf(file))
  if (!allowImageType(typeOf(file)) || width === 0) return imTexts.supportsTypeHint
  return width * height > MAX_PIXELS && '图片尺寸过大，无法发送'
}

async function refusalOfVideo(file: File) {
  const info = await videoInfo(file)
  if (!info) return UNREADABLE_VIDEO
  return Math.floor(info.durationMs / 1000) > MAX_VIDEO_S && `仅支持发送${MAX_VIDEO_S}秒以内的视频`
}
