import { download, localFiles } from '@/platform/files'
import { endingOf, mimeTypeOf } from '@/platform/files/mimeType'
import { saveToPhone } from '@/platform/saver/saver'
import type { MediaSource } from '@/x_app_design/media/viewer/MediaSource'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ResourceUrlUtil } from '../resources/ResourceUrlUtil'

/** Saves the picture at this address to the phone, and says so. */
export const saveImage = (url: string) => save('加载中', () => download(url), url)

/** Saves a video of the viewer to the phone, and says so. */
export const saveVideo = ({ file, url = '' }: MediaSource) =>
  save(
    '视频保存中...',
    async () => (await localFiles.at(file)) ?? download(ResourceUrlUtil.buildAbsoluteUrl(url)),
    url,
  )

async function save(status: string, fetchBytes: () => Promise<Blob>, url: string) {
  const endLoading = Helper.showLoading(status)
  let isSaved = false
  try {
    const bytes = await fetchBytes()
    isSaved = (await saveToPhone(bytes, nameOf(url, bytes))).isSuccess
  } catch (error) {
    console.warn('Saving:', error)
  }
  endLoading()
  Helper.toast(isSaved ? StrRes.saveSuccessfully : StrRes.saveFailed)
}

/** The address's last part; a phone's gallery needs the ending. */
function nameOf(url: string, { type }: Blob): string {
  const name = decodeURIComponent(new URL(url, location.href).pathname.split('/').at(-1) ?? '')
  return mimeTypeOf(name) ? name : `${name || Date.now()}.${endingOf(type) ?? 'jpg'}`
}
