import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback, showProgress, toast } from '@/design/overlay/feedback'
import { uuid } from '@/platform/device/uuid'
import { storedFiles } from '@/platform/files'
import { nav, type OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { uploadByContent } from './uploadObject'

const FOLDER = 'forms'
const DAY = 24 * 3600_000
const Kept = z.object({ paths: z.array(z.string()) })

/**
 * Photos and videos that go with a form. They survive a reload as its texts do: phones end pages that lie behind the
 * camera. What failed to upload stays, and the next try sends only what is still missing.
 */
export class FormMedia {
  @observableRef accessor files: File[] = []
  /** The file at which the last upload failed. */
  @observableRef accessor failed: File | null = null

  /** Where the files lie on this device. */
  @observable accessor paths: string[] = []
  private readonly pathOf = new Map<File, string>()
  private readonly addressOf = new Map<File, string>()
  private readonly session = find(LoginSession)

  constructor(private readonly page: OpenPage) {
    if (page.keep(this, Kept)) void this.restore()
    void removeOld()
    page.signal.addEventListener('abort', () => {
      // When the login has run out, the same person finds the form again as they left it.
      if (this.session.token) void remove(this.paths)
    })
  }

  choose(files: File[]) {
    this.files = files
    this.failed = null
    // If the phone has no room to store the files, they are still sent from memory.
    this.store(files).catch((error) => console.warn('Keeping the files of a form:', error))
  }

  /**
   * Uploads the files and answers their addresses in order. Answers undefined if a file couldn't be uploaded, of
   * which the user is told, or if the user has stopped the upload with the indicator's button or the back key.
   */
  async upload(): Promise<string[] | undefined> {
    const waiting = this.files.filter((file) => !this.addressOf.has(file))
    const life = new AbortController()
    const { signal } = life
    const stop = () => life.abort()
    this.page.signal.addEventListener('abort', stop, { signal })
    const total = waiting.reduce((sum, { size }) => sum + size, 0)
    let done = 0
    const show = (sent: number) => {
      const part = total ? Math.min(1, (done + sent) / total) : 0
      showProgress(part, `上传图片中...${Math.floor(part * 100)}%`, stop)
    }
    const releaseBack = waiting.length ? nav.holdBack(stop) : undefined
    this.failed = null
    try {
      for (const file of waiting) {
        show(0)
        await this.send(file, signal, show)
        done += file.size
      }
      return this.files.map((file) => this.addressOf.get(file)!)
    } catch (error) {
      if (signal.aborted) return
      console.warn('Uploading for a form:', error)
      toast('图片上传失败，请重试')
    } finally {
      releaseBack?.()
      feedback.dismiss()
    }
  }

  private async send(file: File, signal: AbortSignal, onProgress: (sent: number) => void) {
    try {
      const { id } = this.session.userInfo!
      this.addressOf.set(file, await uploadByContent(file, id, { signal, onProgress }))
    } catch (error) {
      if (!signal.aborted) this.failed = file
      throw error
    }
  }

  private async store(files: File[]) {
    for (const file of files) {
      if (this.pathOf.has(file)) continue
      const path = `${FOLDER}/${Date.now()}-${uuid()}/${file.name}`
      await storedFiles.write(path, file)
      this.pathOf.set(file, path)
    }
    if (files === this.files) this.paths = files.map((file) => this.pathOf.get(file)!)
  }

  private async restore() {
    const found = await Promise.all(this.paths.map((path) => storedFiles.read(path)))
    for (const [i, file] of found.entries()) if (file) this.pathOf.set(file, this.paths[i]!)
    this.files = [...found.filter((file) => file !== undefined), ...this.files]
  }
}

/** Removes the files of forms whose page ended without its own clean-up. */
async function removeOld() {
  const paths = await storedFiles.list(FOLDER).catch(() => [])
  await remove(paths.filter((path) => Date.now() - Number.parseInt(path.slice(FOLDER.length + 1), 10) > DAY))
}

const remove = (paths: string[]) =>
  Promise.all(paths.map((path) => storedFiles.remove(path))).catch((error) =>
    console.warn('Removing the files of a form:', error),
  )
