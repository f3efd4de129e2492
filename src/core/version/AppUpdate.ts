import { observable } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { requestPermission } from '@/design/permission/requestPermission'
import { type OpenResult, openFile } from '@/platform/opener/openFile'
import { packageSigner } from '@/platform/opener/packageSigner'
import { find } from '@/platform/registry'
import { settings } from '@/settings'
import { downloadObject } from '../storage/downloadObject'
import { PublishedVersion } from './PublishedVersion'

const problems: Partial<Record<OpenResult, string>> = {
  noApp: '没有可用的应用程序打开此文件',
  notFound: '找不到安装包，请重新下载',
}

/** The newest version's package on its way to this phone, whether or not a dialog shows it. */
export class AppUpdate {
  @observable accessor state: 'offered' | 'downloading' | 'downloaded' | 'cancelled' | 'failed' = 'offered'
  /** From 0 to 1. */
  @observable accessor progress = 0
  private transfer?: AbortController
  private file?: File

  async start() {
    if (await requestPermission('storage')) await this.download()
    else toast('未获得存储权限，无法下载')
  }

  async download() {
    if (this.state === 'downloading') return
    const transfer = new AbortController()
    this.transfer = transfer
    this.progress = 0
    this.state = 'downloading'
    try {
      const file = await downloadObject(find(PublishedVersion).record?.downloadUrl ?? '', {
        signal: transfer.signal,
        onProgress: (received, total) => {
          if (total > 0) this.progress = received / total
        },
      })
      // Nothing is installed but what the application's own makers have signed.
      if ((await packageSigner(file)) !== settings.packageSigner) throw new Error('Not our package')
      if (transfer.signal.aborted) return
      this.file = new File([file], 'app_update.apk', { type: 'application/vnd.android.package-archive' })
      this.state = 'downloaded'
    } catch (error) {
      if (transfer.signal.aborted) return
      console.warn('Downloading the update:', error)
      this.state = 'failed'
    }
  }

  cancel() {
    if (this.state !== 'downloading') return
    this.transfer?.abort()
    this.state = 'cancelled'
    toast('下载已取消')
  }

  /** Hands the package to the phone, which asks whether to install it. */
  async install() {
    const problem = problems[await openFile(this.file)]
    if (problem) toast(problem)
  }
}

export const appUpdate = new AppUpdate()
