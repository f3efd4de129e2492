import { observable } from 'mobx'
import { vibrate } from '@/platform/vibrate'

const FAST = 2
const SLIDE_PX = 60
const LINGER_MS = 400

/**
 * Plays the film at double speed while a finger presses it. If the finger slides up, the speed stays after the press;
 * if it slides down, the speed ends.
 */
export class SpeedPress {
  /** The text of the notice; null while none shows. */
  @observable accessor notice: string | null = null
  @observable accessor isLocked = false
  private isPressing = false
  /** Whether this press has already locked or ended the speed, which it may do only once. */
  private isResolved = false

  constructor(private readonly player: { setSpeed(speed: number): void }) {}

  start() {
    this.isPressing = true
    this.isLocked = false
    this.isResolved = false
    vibrate(10)
    this.player.setSpeed(FAST)
    this.notice = '上滑锁定倍速'
  }

  slide(distance: number) {
    if (!this.isPressing || this.isResolved || Math.abs(distance) <= SLIDE_PX) return
    this.isResolved = true
    this.isLocked = distance < 0
    this.player.setSpeed(this.isLocked ? FAST : 1)
    this.notice = this.isLocked ? `已锁定${FAST.toFixed(1)}倍速` : '已恢复倍速'
  }

  end() {
    if (!this.isPressing) return
    this.isPressing = false
    if (!this.isLocked) this.player.setSpeed(1)
    setTimeout(() => {
      this.notice = null
    }, LINGER_MS)
  }
}
