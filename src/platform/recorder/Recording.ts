import { phoneLine } from '../lifecycle/phoneLine'
import { tracksUntil } from '../webrtc/tracksUntil'
import tap from './tap.js?url&no-inline'

/** What speech services understand, and other phones play. */
const SAMPLE_RATE = 16_000
/** The level of complete silence. */
const SILENCE_DB = -160
const LOUDNESS_SAMPLES = SAMPLE_RATE / 10

const loadWriter = () => import('./writeWav')

/** A person speaks into the microphone until the recording's signal ends. What was said stays. */
export class Recording {
  private readonly pieces: Float32Array[] = []
  private readonly context = new AudioContext({ sampleRate: SAMPLE_RATE })

  private constructor(private readonly signal: AbortSignal) {
    signal.addEventListener('abort', () => void this.context.close())
    phoneLine.record(signal)
  }

  /**
   * Asks for the microphone where the phone wants that. Fails with a `NotAllowedError` if it is refused. Meetings don't
   * hear the person until `signal` ends, so end it also after a failure, and when they no longer wait for the answer.
   */
  static async start(signal: AbortSignal): Promise<Recording> {
    // Browsers hide it from pages that came unencrypted.
    if (!navigator.mediaDevices) throw new DOMException('No microphone here', 'NotAllowedError')
    const recording = new Recording(signal)
    await recording.listen()
    // Loaded while the person speaks, so that it is there at the end.
    loadWriter().catch(() => {})
    return recording
  }

  /** How much has been recorded. */
  get seconds(): number {
    return this.pieces.reduce((sum, { length }) => sum + length, 0) / SAMPLE_RATE
  }

  /** How loud it has just been, in dB: 0 is the loudest there is. */
  get amplitude(): number {
    let loudest = 0
    let heard = 0
    for (let at = this.pieces.length - 1; at >= 0 && heard < LOUDNESS_SAMPLES; at--) {
      const piece = this.pieces[at]!
      heard += piece.length
      for (const sample of piece) loudest = Math.max(loudest, Math.abs(sample))
    }
    return loudest ? 20 * Math.log10(loudest) : SILENCE_DB
  }

  /** A WAV file. */
  async toFile(): Promise<File> {
    const { writeWav } = await loadWriter()
    return writeWav(this.pieces, SAMPLE_RATE)
  }

  private async listen() {
    const { context, signal } = this
    // The module and the microphone are started at the same time: both take a moment, and the person is speaking
    // already.
    const tapping = context.audioWorklet.addModule(tap)
    tapping.catch(() => {})
    const stream = await navigator.mediaDevices.getUserMedia({
      audio: { channelCount: 1, autoGainControl: false, echoCancellation: false, noiseSuppression: false },
    })
    tracksUntil(signal, stream)
    await tapping
    const node = new AudioWorkletNode(context, 'tap', { channelCount: 1, channelCountMode: 'explicit' })
    node.port.onmessage = ({ data }: MessageEvent<Float32Array>) => void this.pieces.push(data)
    // The node plays nothing, but a browser runs only nodes that are connected to an output.
    context.createMediaStreamSource(stream).connect(node).connect(context.destination)
    await context.resume()
  }
}
