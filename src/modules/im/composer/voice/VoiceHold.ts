import { observable, observableRef, when } from 'mobx'
import type { PointerEvent, ReactNode } from 'react'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { toast } from '@/design/overlay/feedback'
import { explainRefusal } from '@/design/permission/requestPermission'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { float, nav } from '@/platform/navigation'
import { Recording } from '@/platform/recorder/Recording'
import { vibrate } from '@/platform/vibrate'

const MAX_SECONDS = 60
const TOUCH_MS = 20

/** What letting go does: the recording is sent, dropped, or turned into text. */
export type VoiceRecordZone = 'send' | 'cancel' | 'convert'

export interface Place {
  x: number
  y: number
}

interface Options {
  /** The life of its owner: a recording ends with it, and nothing comes of it. */
  signal: AbortSignal
  /** Lies over the screen meanwhile. */
  overlay(hold: VoiceHold): ReactNode
  /** For so long the button has to be held before anything happens. */
  delayMs?: number
  /** How often the loudness is read, and how many of the newest readings are kept. */
  levels: { everyMs: number; count: number }
  zoneAt(finger: Place, start: Place, last: VoiceRecordZone): VoiceRecordZone
  /** What becomes of a recording that the phone ends, or a page or call that comes in between. As if let go, if unsaid. */
  interrupted?: VoiceRecordZone
  /** The microphone is free again. Null if it had not heard anything yet. */
  onEnd?(zone: VoiceRecordZone, recording: Recording | null): unknown
}

/** Somebody holds a button and speaks. */
export class VoiceHold {
  /** null while nobody does. */
  @observable accessor zone: VoiceRecordZone | null = null
  @observable accessor seconds = 0
  /** In dB, the newest last. */
  @observableRef accessor levels: number[] = []
  private recording: Recording | null = null
  private press: AbortController | null = null

  constructor(private readonly options: Options) {
    options.signal.addEventListener('abort', () => this.end('cancel'))
  }

  /** For `onPointerDown`. From here on the finger counts wherever it goes, and no other one does. */
  readonly onPointerDown = ({ currentTarget, pointerId, button, clientX: x, clientY: y }: PointerEvent) => {
    if (this.press || button) return
    const press = new AbortController()
    this.press = press
    // Else a mouse could be let go outside the window, and nobody would hear of it.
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
    voicePlayer.stopAllPlaying()
    try {
      const recording = await Recording.start()
      // He has let go while the phone asked him for the microphone.
      if (signal.aborted) return recording.stop()
      this.recording = recording
    } catch (error) {
      console.warn('Recording a voice:', error)
      if (signal.aborted) return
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

  /** The finger feels where it is. */
  private turnTo(zone: VoiceRecordZone) {
    if (zone !== this.zone) vibrate(TOUCH_MS)
    this.zone = zone
  }

  /** A call, a dialog or a page comes in between, or another application. */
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
    recording?.stop()
    press.abort()
    this.recording = null
    this.press = null
    const hasBegun = this.zone !== null
    this.zone = null
    if (hasBegun && !this.options.signal.aborted) this.options.onEnd?.(zone!, recording)
  }
}
