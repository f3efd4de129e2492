import { observable, observableRef } from 'mobx'
import { nav, type OpenPage } from '@/platform/navigation'

const TOAST_MS = 2000
const FADE_MS = 200

/** What stands in the middle of the screen. */
export interface Feedback {
  kind: 'toast' | 'loading' | 'background'
  text: string
  /** From 0 to 1, where a loading indicator knows how far it is. */
  progress?: number
  /** Stops the work. If it is set, the indicator has a button for it. */
  stop?: () => void
  /** The page that waits while it loads, and takes no taps meanwhile. */
  page?: OpenPage
}

/**
 * The application's one toast and loading indicator: a new one takes the place of the one that is up. A toast goes
 * by itself after 2 s; a loading indicator stays until each `showLoading` has been ended, or `dismiss`.
 */
class FeedbackOnScreen {
  /** What the overlay draws. It stays while the overlay fades out. */
  @observableRef accessor content: Feedback | null = null
  @observable accessor isVisible = false
  private timer?: ReturnType<typeof setTimeout>
  private readonly loads = new Set<Feedback>()

  /** What is shown at the moment; null if nothing is. */
  get shown(): Feedback | null {
    return this.isVisible ? this.content : null
  }

  /** A blank text shows nothing. */
  toast(text: string) {
    if (text.trim()) this.show({ kind: 'toast', text }, TOAST_MS)
  }

  /** Answers the function that ends this one; the indicator stays while another piece of work still needs it. */
  showLoading(text = '加载中'): () => void {
    const load: Feedback = { kind: 'loading', text, page: nav.topPage }
    this.loads.add(load)
    this.show(load)
    return () => {
      if (!this.loads.delete(load)) return
      const [other] = this.loads
      if (!other) this.dismiss()
      else if (this.shown === load) this.show(other)
    }
  }

  /** Call it again as the work moves on, and `dismiss` at the end. */
  showProgress(progress: number, text: string, stop?: () => void) {
    const { page = nav.topPage } = this.shown ?? {}
    this.show({ kind: 'loading', text, progress, stop, page })
  }

  /**
   * How far something is that nobody has asked for. The page goes on taking taps: it may come up between a finger's
   * touch and its click, which would be lost. Whatever else there is to say goes first.
   */
  showBackground(progress: number, text: string) {
    if (!this.shown || this.shown.kind === 'background') this.show({ kind: 'background', text, progress })
  }

  endBackground() {
    if (this.shown?.kind === 'background') this.hide()
  }

  /** Ends the loading indicator. A toast that has taken its place keeps its time. */
  dismiss() {
    this.loads.clear()
    if (this.shown?.kind === 'loading') this.hide()
  }

  private show(content: Feedback, duration?: number) {
    clearTimeout(this.timer)
    this.content = content
    this.isVisible = true
    if (duration) this.timer = setTimeout(() => this.hide(), duration)
  }

  private hide() {
    clearTimeout(this.timer)
    this.isVisible = false
    this.timer = setTimeout(() => {
      this.content = null
    }, FADE_MS)
  }
}

export const feedback = new FeedbackOnScreen()

export const toast = (text: string) => feedback.toast(text)
export const showProgress: typeof feedback.showProgress = (...how) => feedback.showProgress(...how)
