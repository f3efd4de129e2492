import { toast } from '@/design/overlay/feedback'
import { download, localFiles } from '@/platform/files'
import { uploadObject } from './uploadObject'

type OnSendProgress = (sent: number, total: number) => void

/** Files to and from the operator's object storage. Failures end in a toast and no result. */
export const DownloadManager = {
  /** Uploads a file of this device. Answers its address; a key that is taken stays as it is, and fails. */
  async uploadFileToOss(
    path: string,
    objectKey: string,
    onSendProgress?: OnSendProgress,
  ): Promise<string | undefined> {
    const file = await localFiles.at(path)
    if (!file) return void toast('文件不存在')
    try {
      return await uploadObject(file, objectKey, {
        onProgress: onSendProgress,
        headers: {
          'x-oss-forbid-overwrite': 'true',
          'x-oss-object-acl': 'public-read',
          'x-oss-storage-class': 'IA',
          'cache-control': 'no-cache',
        },
      })
    } catch (error) {
      fail('上传到OSS失败', error)
    }
  },

  /** Answers the path of the copy on this device. */
  async downloadAudioToLocal(url: string, fileName: string): Promise<string | undefined> {
    try {
      const sound = await download(url)
      return localFiles.pathOf(new File([sound], fileName, { type: sound.type }))
    } catch (error) {
      fail('音频下载失败', error)
    }
  },

  /** Copies a sound into the object storage. Nothing of it stays on this device. */
  async downloadAudioAndUploadToOss(
    url: string,
    fileName: string,
    objectKey: string,
    onSendProgress?: OnSendProgress,
  ): Promise<string | undefined> {
    const path = await DownloadManager.downloadAudioToLocal(url, fileName)
    if (!path) return void toast('下载音频失败')
    try {
      return await DownloadManager.uploadFileToOss(path, objectKey, onSendProgress)
    } finally {
      localFiles.release(path)
    }
  },
}

function fail(what: string, error: unknown) {
  const text = `${what}: ${(error as Error).message}`
  console.warn(text)
  toast(text)
}
