import { resourceUrls } from '@/core/messaging/resourceUrls'
import { feedback, showProgress, toast } from '@/design/overlay/feedback'
import { download, fileNamePart, localFiles, mimeTypeOf, storedFiles } from '@/platform/files'
import type { Message } from '@/platform/im_engine/records'
import { holdOffSecondTap } from '@/platform/navigation'
import { openFile } from '@/platform/opener/openFile'
import { allowVideoType } from './mediaTypes'
import { previewPicture } from './previewPicture'

/** The messages whose files are being opened, so that a double tap opens a file only once. */
const opening = new Set<string>()

/** Opens the file of a message. If the whole file is on this device, it isn't downloaded. */
export async function previewFile({ fileElem, clientMsgID }: Message): Promise<void> {
  if (!fileElem || opening.has(clientMsgID)) return
  opening.add(clientMsgID)
  try {
    await open(fileElem, clientMsgID)
  } finally {
    opening.delete(clientMsgID)
    holdOffSecondTap()
  }
}

async function open(fileElem: NonNullable<Message['fileElem']>, clientMsgID: string): Promise<void> {
  const { filePath, fileName, fileSize, sourceUrl } = fileElem
  const isWhole = (file: File | undefined) => file?.size === fileSize
  const copy = localName(fileName, clientMsgID)
  const kept = [await localFiles.at(filePath), await storedFiles.readCopy(copy)].find(isWhole)
  const bytes = kept ?? (await fetchFile(resourceUrls.buildAbsoluteUrl(sourceUrl), copy))
  if (!bytes) return toast('下载失败')

  const type = mimeTypeOf(fileName)
  const file = new File([bytes], fileName, { type: type ?? bytes.type })
  if (type?.startsWith('image/') && !allowVideoType(type)) {
    return previewPicture(localFiles.pathOf(file))
  }
  await openFileByOtherApp(file)
}

/** The name under which a file is stored here. Nothing in it can lead to another folder, whatever the sender wrote. */
export function localName(fileName: string, clientMsgID: string): string {
  const [first = ''] = fileName.split('.')
  const ending = fileName.slice(fileName.lastIndexOf('.') + 1)
  return `${fileNamePart(first)}_${fileNamePart(clientMsgID)}.${fileNamePart(ending)}`
}

async function fetchFile(url: string, copy: string): Promise<Blob | undefined> {
  const show = (received: number, total: number) => {
    const part = total > 0 ? received / total : 0
    showProgress(part, `下载中：${(part * 100).toFixed(1)}%`)
  }
  show(0, -1)
  try {
    const bytes = await download(url, { onProgress: show })
    // If the phone has no room for the copy, the file is opened without one.
    await storedFiles.writeCopy(copy, bytes).catch((error) => console.warn('Keeping a copy:', error))
    return bytes
  } catch (error) {
    console.warn('Downloading a file:', error)
  } finally {
    feedback.dismiss()
  }
}

const REFUSALS = {
  noApp: '无可用应用打开该文件',
  notFound: 'File no longer valid',
} as const

async function openFileByOtherApp(file: File) {
  const result = await openFile(file)
  if (result !== 'done') toast(REFUSALS[result])
}
