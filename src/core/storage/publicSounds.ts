import { HttpFailure } from '@/api/HttpFailure'
import { toast } from '@/design/overlay/feedback'
import { download, localFiles } from '@/platform/files'
import { uploadObject } from './uploadObject'

/**
 * Sounds that lie in the operator's object storage for anybody who knows their address, such as the service that turns
 * them into text. What fails ends in a toast and no address.
 */
export const publicSounds = {
  /** Uploads a file of this device. */
  async upload(path: string, key: string): Promise<string | undefined> {
    const file = await localFiles.at(path)
    return file ? put(file, key) : void toast('文件不存在')
  },

  /** Copies a sound from another address into the storage. */
  async copy(url: string, key: string): Promise<string | undefined> {
    const sound = await download(url).catch((error) => console.warn('Downloading a sound:', error))
    return sound ? put(sound, key) : void toast('下载音频失败')
  },
}

/** Fails where something lies under this key already: that stays as it is. */
async function put(sound: Blob, key: string): Promise<string | undefined> {
  try {
    return await uploadObject(sound, key, {
      headers: {
        'x-oss-forbid-overwrite': 'true',
        'x-oss-object-acl': 'public-read',
        'x-oss-storage-class': 'IA',
        'cache-control': 'no-cache',
      },
    })
  } catch (error) {
    console.warn('Uploading a sound:', error)
    // Only the credentials come from the API.
    if (error instanceof HttpFailure) toast('获取上传凭证失败')
    else toast(`上传到OSS失败: ${(error as Error).message}`)
  }
}
