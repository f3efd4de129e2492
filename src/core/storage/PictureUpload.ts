import { observable } from 'mobx'
import { localFiles } from '@/platform/files'
import { account } from '@/platform/registry'
import { uploadByContent } from './uploadObject'

/**
 * A picture that the user has chosen, on its way to the server. It shows from the first moment, and stays for another
 * try when it fails. `PictureUploadView` draws it.
 */
export class PictureUpload {
  @observable accessor state: 'sending' | 'sent' | 'failed' = 'sending'
  /** The picture's address on the server; empty until the upload is done. */
  @observable accessor url = ''
  /**
   * The address that views show. It works until the page ends to which `signal` belongs; the upload goes on after
   * that.
   */
  readonly preview: string
  private readonly owner = account.person

  /**
   * `use` gets the picture's address once the picture is uploaded, for example to store it in the profile. If `use`
   * fails, the upload counts as failed.
   */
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
