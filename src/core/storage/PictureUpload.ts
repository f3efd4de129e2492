import { observable } from 'mobx'
import { localFiles } from '@/platform/files'
import { account } from '@/platform/registry'
import { uploadByContent } from './uploadObject'

/**
 * A picture that the user has chosen, on its way to the server. It shows from the first moment, and stays for another try
 * when it fails. `PictureUploadView` draws it.
 */
export class PictureUpload {
  @observable accessor state: 'sending' | 'sent' | 'failed' = 'sending'
  /** On the server; empty until it is there. */
  @observable accessor url = ''
  /** For views, as long as the page lives that `signal` belongs to. The upload goes on without them. */
  readonly preview: string
  private readonly owner = account.person

  /** `use` does with the picture's address what it was chosen for; if that fails, the picture has failed. */
  constructor(
    private readonly file: File,
    signal: AbortSignal,
    private readonly use?: (url: string) => Promise<unknown>,
  ) {
    this.preview = localFiles.pathOf(file)
    signal.addEventListener('abort', () => localFiles.release(this.preview))
    void this.send()
  }

  async send() {
    this.state = 'sending'
    try {
      const url = await uploadByContent(this.file, this.owner)
      if (account.person !== this.owner) throw new Error('Its owner has signed out')
      await this.use?.(url)
      this.url = url
      this.state = 'sent'
    } catch (error) {
      console.warn('Uploading a picture:', error)
      this.state = 'failed'
    }
  }
}
