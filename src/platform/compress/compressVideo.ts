/** How much of the original quality remains; 'highest' leaves pictures as they are. */
export type Quality = 'medium' | 'highest'

interface Options {
  quality?: Quality
  /** From 0 to 1. */
  onProgress?: (part: number) => void
}

const LIMITS: Record<Quality, { side: number; bitsPerSecond: number }> = {
  medium: { side: 1280, bitsPerSecond: 2_500_000 },
  highest: { side: 1920, bitsPerSecond: 8_000_000 },
}

/** Makes a long video small enough to send. One that is small already, or that can't be read, comes back as it is. */
export async function compressVideo(file: File, { quality = 'medium', onProgress }: Options = {}) {
  if (!('VideoEncoder' in globalThis)) return file
  // Each name is imported by itself, so that the build leaves out the rest of the package.
  const {
    BlobSource,
    BufferTarget,
    Conversion,
    getFirstEncodableVideoCodec,
    Input,
    MP4,
    Mp4OutputFormat,
    Output,
    QTFF,
    WEBM,
  } = await import('mediabunny')
  const input = new Input({
    source: new BlobSource(file),
    formats: [MP4, QTFF, WEBM],
  })
  try {
    const { side, bitsPerSecond } = LIMITS[quality]
    const track = await input.getPrimaryVideoTrack()
    if (!track) return file
    const [width, height] = [await track.getDisplayWidth(), await track.getDisplayHeight()]
    const longest = Math.max(width, height)
    const seconds = await input.computeDuration()
    if (longest <= side && (file.size * 8) / seconds <= bitsPerSecond * 1.2) return file

    const codec = await getFirstEncodableVideoCodec(['avc', 'vp9'])
    if (!codec) return file
    const target = new BufferTarget()
    const conversion = await Conversion.init({
      input,
      output: new Output({ format: new Mp4OutputFormat(), target }),
      tracks: 'primary',
      video: {
        codec,
        bitrate: bitsPerSecond,
        ...(longest > side && (width > height ? { width: side } : { height: side })),
      },
    })
    if (!conversion.isValid) return file
    conversion.onProgress = (part) => onProgress?.(part)
    await conversion.execute()
    const bytes = target.buffer!
    if (bytes.byteLength >= file.size) return file
    return new File([bytes], `${file.name.replace(/\.[^.]*$/, '')}.mp4`, { type: 'video/mp4' })
  } catch (error) {
    console.warn('Compressing a video:', error)
    return file
  } finally {
    input.dispose()
  }
}
