import { observable, observableRef } from 'mobx'
import { localFiles } from '../../files'
import { cameraPages } from '../../lifecycle/cameraPages'
import { phoneLine } from '../../lifecycle/phoneLine'

export interface CameraOptions {
  /** Holding the button records; a tap always takes a picture. */
  video?: boolean
  /** Runs if a recording was shorter than a second. */
  onTooShort?: () => void
}

type Phase = 'starting' | 'ready' | 'recording' | 'taken' | 'failed'

const HOLD_MS = 300
const MIN_MS = 1000
export const MAX_MS = 60_000
/** Chat partners' phones play the first; some browsers can only write the second. */
const FORMATS = [
  { type: 'video/mp4', ending: 'mp4' },
  { type: 'video/webm', ending: 'webm' },
]

/** The camera screen's state: a live picture, a recording, or what was taken and waits for a yes. */
export class CameraController {
  @observable accessor phase: Phase = 'starting'
  @observableRef accessor stream: MediaStream | null = null
  @observableRef accessor taken: File | null = null
  @observable accessor facing: 'environment' | 'user' = 'environment'
  /** True while something covers the camera screen: the camera is free for others, and a recorded video is silent. */
  @observable accessor isCovered = false
  /** Aborts when the camera's stream isn't needed any more, whether it is open or still opening. */
  private use = new AbortController()
  private recorder: MediaRecorder | null = null
  private hold: ReturnType<typeof setTimeout> | undefined
  private busy = false
  private closed = false

  constructor(private readonly options: CameraOptions) {}

  async start() {
    this.stopStream()
    if (this.taken) localFiles.release(localFiles.pathOf(this.taken))
    this.taken = null
    this.phase = 'starting'
    const { signal } = this.use
    const video = {
      facingMode: { ideal: this.facing },
      width: { ideal: 1920 },
      height: { ideal: 1080 },
    }
    try {
      await cameraPages.take(signal)
      const stream = await this.open(video)
      if (signal.aborted) return stop(stream)
      this.stream = stream
      this.phase = 'ready'
    } catch (error) {
      if (signal.aborted) return
      console.warn('Opening the camera:', error)
      this.phase = 'failed'
    }
  }

  /** Closes the camera while the screen is covered. A running recording ends, and is kept. */
  cover(isCovered: boolean) {
    this.isCovered = isCovered
    clearTimeout(this.hold)
    if (isCovered) this.stopStream()
    else if (!this.taken) void this.start()
  }

  turn() {
    this.facing = this.facing === 'user' ? 'environment' : 'user'
    return this.start()
  }

  press() {
    if (this.phase !== 'ready' || this.busy) return
    if (this.options.video) this.hold = setTimeout(() => this.record(), HOLD_MS)
  }

  async release() {
    clearTimeout(this.hold)
    if (this.phase === 'recording') return this.recorder?.stop()
    if (this.phase !== 'ready' || this.busy) return
    this.busy = true
    try {
      this.keep(await takePicture(this.stream!))
    } catch (error) {
      console.warn('Taking a picture:', error)
    } finally {
      this.busy = false
    }
  }

  close() {
    this.closed = true
    clearTimeout(this.hold)
    this.stopStream()
  }

  /** A refused microphone leaves a silent camera. */
  private async open(video: MediaTrackConstraints) {
    const { mediaDevices } = navigator
    if (!this.options.video) return mediaDevices.getUserMedia({ video })
    return mediaDevices.getUserMedia({ video, audio: true }).catch(() => mediaDevices.getUserMedia({ video }))
  }

  private record() {
    const format = FORMATS.find(({ type }) => MediaRecorder.isTypeSupported(type))
    if (!format || !this.stream) return
    const pieces: Blob[] = []
    const recorder = new MediaRecorder(this.stream, { mimeType: format.type })
    const started = Date.now()
    const limit = setTimeout(() => recorder.stop(), MAX_MS)
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    recorder.onstop = () => {
      clearTimeout(limit)
      if (this.closed) return
      this.phase = 'ready'
      if (Date.now() - started < MIN_MS) return this.options.onTooShort?.()
      this.keep(new File(pieces, `video_${started}.${format.ending}`, { type: format.type }))
    }
    // Fails if the phone has taken the camera away. Then nothing is recorded, and the user's calls go on hearing them.
    recorder.start()
    const life = new AbortController()
    recorder.addEventListener('stop', () => life.abort())
    phoneLine.record(life.signal)
    this.recorder = recorder
    this.phase = 'recording'
  }

  private keep(file: File) {
    if (this.closed) return
    this.taken = file
    this.phase = 'taken'
    this.stopStream()
  }

  private stopStream() {
    this.use.abort()
    this.use = new AbortController()
    if (this.recorder?.state === 'recording') this.recorder.stop()
    if (this.stream) stop(this.stream)
    this.stream = null
  }
}

function stop(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop()
}

async function takePicture(stream: MediaStream): Promise<File> {
  const track = stream.getVideoTracks()[0]!
  const blob = await fullPicture(track).catch(() => frameOf(stream))
  return new File([blob], `photo_${Date.now()}.jpg`, { type: 'image/jpeg' })
}

/** The sensor's full size, where the browser can take it: the live picture is smaller. */
function fullPicture(track: MediaStreamTrack): Promise<Blob> {
  const { ImageCapture } = globalThis as unknown as {
    ImageCapture?: new (track: MediaStreamTrack) => { takePhoto(): Promise<Blob> }
  }
  if (!ImageCapture) return Promise.reject(new Error('No full pictures'))
  return new ImageCapture(track).takePhoto()
}

async function frameOf(stream: MediaStream): Promise<Blob> {
  const video = document.createElement('video')
  video.muted = true
  video.playsInline = true
  video.srcObject = stream
  await video.play()
  const canvas = document.createElement('canvas')
  canvas.width = video.videoWidth
  canvas.height = video.videoHeight
  canvas.getContext('2d')!.drawImage(video, 0, 0)
  video.srcObject = null
  return new Promise((resolve, reject) => {
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('No picture'))), 'image/jpeg', 0.92)
  })
}
