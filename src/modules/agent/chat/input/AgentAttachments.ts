import { observable, observableShallow } from 'mobx'
import { uploadByContent } from '@/core/storage/uploadObject'
import { chooseFromAlbum } from '@/design/media/picker/chooseFromAlbum'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { localFiles } from '@/platform/files'
import { account } from '@/platform/registry'
import type { ChatAttachment } from '../ChatBubble'

const MAX_PICTURES = 9

/** The files that go with the next message. Each is uploaded as soon as it is chosen. */
export class AgentAttachments {
  @observableShallow accessor pending: ChatAttachment[] = []
  @observable private accessor uploads = 0

  constructor(private readonly signal: AbortSignal) {}

  get isUploading(): boolean {
    return this.uploads > 0
  }

  async pickFromAlbum() {
    const choice = await chooseFromAlbum({ limit: MAX_PICTURES, onlyPictures: true })
    if (choice) await this.add(choice.files)
  }

  remove(at: number) {
    this.pending = this.pending.filter((_, index) => index !== at)
  }

  /** Hands over the files for a message and empties the list. */
  take(): ChatAttachment[] {
    const taken = this.pending
    this.pending = []
    return taken.slice()
  }

  /**
   * Uploads the files and adds them in the order in which they were chosen. The user is told of a failure only if none
   * could be uploaded.
   */
  private async add(files: File[]) {
    if (!files.length) return
    this.uploads++
    try {
      const owner = `${account.person || 'agent'}/agent/images`
      const urls = await Promise.all(
        files.map((file) =>
          uploadByContent(file, owner, { signal: this.signal }).catch((error) => {
            console.warn('Uploading for the agent:', error)
          }),
        ),
      )
      if (this.signal.aborted) return
      const added = files.flatMap((file, at) => {
        const url = urls[at]
        if (!url) return []
        const localPath = localFiles.pathOf(file)
        this.signal.addEventListener('abort', () => localFiles.release(localPath))
        return [{ type: 'image' as const, url, localPath, fileName: file.name }]
      })
      this.pending.push(...added)
      if (!added.length) showSnackbar('提示', '图片上传失败')
    } finally {
      this.uploads--
    }
  }
}
