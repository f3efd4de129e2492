interface VideoInfo {
  durationMs: number
  width: number
  height: number
  size: number
}

const READ_MS = 15_000

/** Length and size of a video file, and a picture of it; undefined when the browser can't read it. */
export async function videoInfo(file: File): Promise<VideoInfo | undefined> {
  return withVideo(file, async (video) => ({
    durationMs: Math.round((await lengthOf(video)) * 1000),
    width: video.videoWidth,
    height: video.videoHeight,
    size: file.size,
  }))
}

/** A frame near the start, not the often black first one. */
export async function videoThumbnail(file: File): Promise<File | undefined> {
  return withVideo(file, async (video) => {
    // An iPhone reads no more than a film's head before it plays.
    await video.play().catch(() => {})
    video.pause()
    await seek(video, Math.min(0.1, video.duration / 2 || 0))
    const canvas = document.createElement('canvas')
    canvas.width = video.videoWidth
    canvas.height = video.videoHeight
    canvas.getContext('2d')!.drawImage(video, 0, 0)
    const blob = await new Promise<Blob | null>((resolve) => {
      canvas.toBlob(resolve, 'image/jpeg', 0.8)
    })
    if (!blob) throw new Error('No picture')
    return new File([blob], `${file.name.replace(/\.[^.]*$/, '')}.jpg`, { type: 'image/jpeg' })
  })
}

async function withVideo<T>(file: File, read: (video: HTMLVideoElement) => Promise<T>) {
  const video = document.createElement('video')
  const address = URL.createObjectURL(file)
  video.muted = true
  video.playsInline = true
  video.preload = 'auto'
  try {
    const loaded = event(video, 'loadedmetadata')
    video.src = address
    await loaded
    return await read(video)
  } catch (error) {
    console.warn('Reading a video:', error)
    return undefined
  } finally {
    video.removeAttribute('src')
    video.load()
    URL.revokeObjectURL(address)
  }
}

/** A video that the browser itself recorded tells its length only after a jump to its end. */
async function lengthOf(video: HTMLVideoElement): Promise<number> {
  if (video.duration !== Number.POSITIVE_INFINITY) return video.duration
  await seek(video, Number.MAX_SAFE_INTEGER)
  return video.duration === Number.POSITIVE_INFINITY ? video.currentTime : video.duration
}

async function seek(video: HTMLVideoElement, seconds: number) {
  const arrived = event(video, 'seeked')
  video.currentTime = seconds
  await arrived
}

function event(video: HTMLVideoElement, name: string) {
  return new Promise<void>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`No ${name}`)), READ_MS)
    const end = (act: () => void) => () => {
      clearTimeout(timer)
      act()
    }
    video.addEventListener(name, end(resolve), { once: true })
    video.addEventListener(
      'error',
      end(() => reject(video.error ?? new Error('Unreadable'))),
      { once: true },
    )
  })
}
