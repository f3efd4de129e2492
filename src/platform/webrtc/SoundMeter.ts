/** Measures how loud this phone's own sound is, for browsers whose connections don't say it of what they send. */
export class SoundMeter {
  private readonly context = new AudioContext()
  private readonly analyser = this.context.createAnalyser()
  private source?: MediaStreamAudioSourceNode
  private track?: MediaStreamTrack

  constructor(signal: AbortSignal) {
    signal.addEventListener('abort', () => void this.context.close())
  }

  /** From 0 to 1, the loudest there is. */
  read(track: MediaStreamTrack): number {
    if (track !== this.track) this.listenTo(track)
    // After a reload it rests until the user has touched the page.
    this.context.resume().catch(() => {})
    const samples = new Float32Array(this.analyser.fftSize)
    this.analyser.getFloatTimeDomainData(samples)
    return samples.reduce((loudest, sample) => Math.max(loudest, Math.abs(sample)), 0)
  }

  private listenTo(track: MediaStreamTrack) {
    this.track = track
    this.source?.disconnect()
    this.source = this.context.createMediaStreamSource(new MediaStream([track]))
    this.source.connect(this.analyser)
  }
}
