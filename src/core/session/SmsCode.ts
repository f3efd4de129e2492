import { computed, observable } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { clock } from '@/platform/time/clock'
import { serverTime } from '@/platform/time/serverTime'

const RESEND_MS = 60_000
const LENGTH = 4

/** A code that comes as a text message: asked for at most once a minute, then typed in. */
export class SmsCode {
  @observable accessor text = ''
  /** Counts the answers to the requests for a code: with each the field takes the focus. */
  @observable accessor timesAsked = 0
  @observable private accessor resendAt = 0
  private isAsking = false

  /**
   * `request` answers whether a code was sent; undefined when there was nothing to ask for yet. `again` stands on the
   * button once the minute is over.
   */
  constructor(
    private readonly request: () => Promise<boolean | undefined>,
    private readonly again: '重新发送' | '发送验证码' = '重新发送',
  ) {}

  @computed get countdown() {
    return Math.max(0, Math.ceil((this.resendAt - clock.now) / 1000))
  }

  get buttonText() {
    // The first second passes before the label counts.
    if (this.countdown) return `${Math.min(59, this.countdown)}秒后重发`
    return this.resendAt ? this.again : '发送验证码'
  }

  async send() {
    if (this.countdown || this.isAsking) return
    this.isAsking = true
    try {
      const isSent = await this.request()
      if (isSent === undefined) return
      if (isSent) this.resendAt = serverTime.now + RESEND_MS
      this.timesAsked++
    } finally {
      this.isAsking = false
    }
  }

  /** Checks whether the typed code has the right form. If it hasn't, the user is told. */
  check(): boolean {
    const isWhole = this.text.length === LENGTH
    if (!isWhole) this.refuse()
    return isWhole
  }

  refuse() {
    toast('请输入正确的手机动态码')
  }

  /** Starts over, for another phone number. */
  reset() {
    this.text = ''
    this.timesAsked = 0
    this.resendAt = 0
  }
}
