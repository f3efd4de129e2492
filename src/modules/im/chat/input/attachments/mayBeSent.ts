import { allowImageType } from '@/im_common/media/mediaTypes'
import { videoInfo } from '@/platform/compress'
import { mimeTypeOf } from '@/platform/files'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'

const MAX_VIDEO_S = 300

const typeOf = ({ type, name }: File) => type || mimeTypeOf(name)

export const isVideo = (file: File) => typeOf(file)?.startsWith('video/') ?? false

/** Whether a picture or video of the album can go into a chat; says why not. */
export async function mayBeSent(file: File): Promise<boolean> {
  const refusal = isVideo(file)
    ? await refusalOfVideo(file)
    : !allowImageType(typeOf(file)) && StrRes.supportsTypeHint
  if (refusal) Helper.toast(refusal)
  return !refusal
}

async function refusalOfVideo(file: File) {
  const info = await videoInfo(file)
  if (!info) return '操作失败，请重试'
  return Math.floor(info.durationMs / 1000) > MAX_VIDEO_S && `仅支持发送${MAX_VIDEO_S}秒以内的视频`
}
