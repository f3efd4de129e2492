import { observable, observableRef, when } from 'mobx'
import type { PointerEvent, ReactNode } from 'react'
import { toast } from '@/design/overlay/feedback'
import { explainRefusal } from '@/design/permission/requestPermission'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { float, nav } from '@/platform/navigation'
import { Recording } from '@/platform/recorder/Recording'
import { vibrate } from '@/platform/vibrate'

const MAX_SECONDS = 60
const TOUCH_MS = 20

/** What happens with the recording when the finger lets go: it is sent, dropped, or turned into text. */
export type VoiceRecordZone = 'send' | 'cancel' | 'convert'

export interface Place {
  x: number
  y: number
}

interface Options {
  /** Aborts when the owner closes. A recording ends then, and `onEnd` doesn't run. */
  signal: AbortSignal
  /** Lies over the screen while the button is held. */
  overlay(hold: VoiceHold): ReactNode
  /** How long the button has to be held before the recording starts. */
  delayMs?: number
  /** How often the loudness is read, and how many of the newest readings are kept. */
  levels: { everyMs: number; count: number }
  zoneAt(finger: Place, start: Place, last: VoiceRecordZone): VoiceRecordZone
  /** What happens with a recording that a call or another page interrupts. By default, as if the finger lets go. */
  interrupted?: VoiceRecordZone
  /** Runs when the microphone is free again. `recording` is null if nothing had been recorded yet. */
  onEnd?(zone: VoiceRecordZone, recording: Recording | null): unknown
}

/** A button that records a voice while it is held. */
export class VoiceHold {
  /** What letting go would do now; null while nobody holds the button. */
  @observable accessor zone: VoiceRecordZone | null = null
  @observable accessor seconds = 0
  /** How loud the voice was lately, in dB, the newest last. */
  @observableRef accessor levels: number[] = []
  private recording: Recording | null = null
  private press: AbortController | null = null

  constructor(private readonly options: Options) {
    options.signal.addEventListener('abort', () => this.end('cancel'))
  }

  /** The button's `onPointerDown`. From then on only the finger that has pressed counts, wherever it moves. */
  readonly onPointerDown = ({ currentTarget, pointerId, button, clientX: x, clientY: y }: PointerEvent) => {
    if (this.press || button) return
    const press = new AbortController()
    this.press = press
    // Without this, nobody would notice when a mouse button is let go outside the window.
    currentTarget.setPointerCapture(pointerId)
    const start = { x, y }
    const listen = (type: 'pointermove' | 'pointerup' | 'pointercancel', act: (finger: Place) => void) =>
      addEventListener(
        type,
        (event) => event.pointerId === pointerId && act({ x: event.clientX, y: event.clientY }),
        { signal: press.signal, capture: true },
      )
    listen('pointermove', (finger) => this.move(finger, start))
    listen('pointerup', (finger) => {
      this.move(finger, start)
      this.end()
    })
    listen('pointercancel', () => this.end(this.options.interrupted))
    const timer = setTimeout(() => this.begin(press.signal), this.options.delayMs ?? 0)
    press.signal.addEventListener('abort', () => clearTimeout(timer))
  }

  private begin(signal: AbortSignal) {
    this.turnTo('send')
    this.seconds = 0
    this.levels = []
    float(this.options.overlay(this), { signal, aboveDialogs: true, onBack: () => this.end('cancel') })
    this.endWhenCovered(signal)
    void this.record(signal)
  }

  private async record(signal: AbortSignal) {
    try {
      const recording = await Recording.start(signal)
      if (signal.aborted) return
      this.recording = recording
    } catch (error) {
      // The user has let go while the phone was still asking whether it may use the microphone.
      if (signal.aborted) return
      console.warn('Recording a voice:', error)
      this.end('cancel')
      if ((error as Error).name === 'NotAllowedError') void explainRefusal('microphone')
      else toast('录音启动失败')
      return
    }
    const timer = setInterval(() => this.listen(), this.options.levels.everyMs)
    signal.addEventListener('abort', () => clearInterval(timer))
  }

  private listen() {
    const { amplitude, seconds } = this.recording!
    this.levels = [...this.levels, amplitude].slice(-this.options.levels.count)
    this.seconds = Math.floor(seconds)
    if (this.seconds >= MAX_SECONDS) this.end()
  }

  private move(finger: Place, start: Place) {
    if (this.zone) this.turnTo(this.options.zoneAt(finger, start, this.zone))
  }

  /** A short vibration tells the finger that letting go now does something else. */
  private turnTo(zone: VoiceRecordZone) {
    if (zone !== this.zone) vibrate(TOUCH_MS)
    this.zone = zone
  }

  /** Ends the recording when a call, a dialog, a page or another application covers the button. */
  private endWhenCovered(signal: AbortSignal) {
    const [top, hold] = [nav.top, nav.holds.at(-1)]
    when(() => !lifecycle.isInFront || nav.top !== top || nav.holds.at(-1) !== hold, { signal }).then(
      () => this.end(this.options.interrupted),
      () => {},
    )
  }

  private end(zone = this.zone) {
    const { press, recording } = this
    if (!press) return
    press.abort()
    this.recording = null
    this.press = null
    const hasBegun = this.zone !== null
    this.zone = null
    if (hasBegun && !this.options.signal.aborted) this.options.onEnd?.(zone!, recording)
  }
}
