import { computed, observable, observableRef, reaction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { offerSettings } from '@/design/permission/requestPermission'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { pickFiles } from '@/platform/pickers'
import { find, type Lifecycle } from '@/platform/registry'
import { CodeCamera, codeReader, readPicture } from '@/platform/scanner'
import { pause } from '@/platform/time/pause'
import { followCode } from './followCode'

const REFUSED = 'NotAllowedError'
const DIALOG_DELAY_MS = 1000

/** Reads a QR code from the camera or a picture, and opens what it leads to. */
export class ScannerController implements Lifecycle {
  /** The camera. A stopped one is kept, so that its last picture shows until the next one starts. */
  @observableRef accessor camera: CodeCamera | null = null
  /** Tells what the page is waiting for, or why waiting is useless. */
  @observable accessor status = ''
  /** The name of the error that kept the camera from starting. */
  @observable accessor fault = ''
  @observable accessor isLit = false

  private readonly page = find(OpenPage)
  private watch = new AbortController()

  constructor(private readonly source: RouteArgs<'/scan'>) {}

  /**
   * The camera runs only while this page can be seen: no other page and no call covers it, and the application is in
   * front.
   */
  @computed private get isInView() {
    return nav.topPage === this.page && !nav.isCovered && lifecycle.isInFront
  }

  /** True if the user or the phone refuses the camera. Then a dialog explains it, in place of an error. */
  get isRefused() {
    return this.fault === REFUSED
  }

  onInit() {
    reaction(
      () => this.isInView,
      (isInView) => (isInView ? this.start() : this.stop()),
      { fireImmediately: true, signal: this.page.signal },
    )
  }

  onClose() {
    this.stop()
  }

  /** Looks for a code until one is found or the page is left. */
  async start() {
    this.stop()
    this.watch = new AbortController()
    const text = await this.look(this.watch.signal)
    if (text !== null) await this.follow(text)
  }

  async toggleLight() {
    const isLit = !this.isLit
    await this.camera?.light(isLit)
    this.isLit = isLit
  }

  /**
   * This page and the user's own code open each other. If the other page opened this one, closing it leads back without
   * a second copy.
   */
  showOwnCode() {
    if (this.source === 'qr_code') this.page.close()
    else void nav.to('/user/qr_code', 'qr_code')
  }

  async choosePicture() {
    const [file] = await pickFiles({ accept: 'image/*' })
    if (!file) return
    const text = await readPicture(file)
    if (text) await this.follow(text)
    else if (!this.page.isClosed) toast('未识别到二维码')
  }

  private stop() {
    this.watch.abort()
    this.fault = ''
    this.isLit = false
  }

  private async follow(text: string) {
    if (this.page.isClosed) return
    this.stop()
    await followCode(text, this.page)
  }

  /** Waits for a code. Answers null if none can be found any more. */
  private async look(signal: AbortSignal): Promise<string | null> {
    if (!(await this.hasReader()) || signal.aborted) return null
    try {
      this.camera = await CodeCamera.open(signal)
      return await this.camera.find()
    } catch (error) {
      if (signal.aborted) return null
      if (!(error instanceof DOMException)) throw error
      console.warn('Scanning:', error)
      this.fault = error.name
      if (this.isRefused) void this.explainRefusal(signal)
      return null
    }
  }

  private async hasReader(): Promise<boolean> {
    this.status = '条码识别模块正在下载中，请稍候...'
    try {
      await codeReader()
      this.status = ''
      return true
    } catch (error) {
      console.warn('Fetching the reader of codes:', error)
      this.status = '初始化扫描器失败，请检查网络连接'
      return false
    }
  }

  private async explainRefusal(signal: AbortSignal) {
    await pause(DIALOG_DELAY_MS)
    if (signal.aborted) return
    const hasBeenThere = await offerSettings({
      title: '权限被拒绝',
      message: '您已永久拒绝「相机」，需要在系统设置中手动开启才能使用相关功能。',
      dismissible: false,
    })
    if (!hasBeenThere) return this.page.close()
    if (!this.page.isClosed) await this.start()
  }
}
