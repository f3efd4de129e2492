import { observable } from 'mobx'
import { biometrics } from '@/platform/biometrics'
import { hashOf, type LockCode } from './LockCode'

const MAX_ERRORS = 3

/** Checks the unlock code while the user enters it, digit by digit. */
export class ScreenLock {
  @observable accessor entered = ''
  @observable accessor errors = 0

  /** `end` is called once, with whether the right code was entered. False means that no further try is allowed. */
  constructor(
    private readonly code: LockCode,
    readonly hasBiometrics: boolean,
    private readonly end: (isUnlocked: boolean) => void,
  ) {}

  get length() {
    return this.code.length
  }

  press(digit: string) {
    this.entered += digit
    if (this.entered.length < this.length) return
    const isRight = hashOf(this.entered, this.code.salt) === this.code.hash
    this.entered = ''
    if (isRight) this.end(true)
    else if (++this.errors === MAX_ERRORS) this.end(false)
  }

  erase() {
    this.entered = this.entered.slice(0, -1)
  }

  async checkBiometrics() {
    if (await biometrics.authenticate()) this.end(true)
  }
}
