import { encodePicture, type PictureJob, type PictureType } from './encodePicture'

const WRITABLE: string[] = ['image/jpeg', 'image/png', 'image/webp'] satisfies PictureType[]

/**
 * Writes a picture anew in its own format with less bytes. Nothing comes back where the browser can't read or
 * write the format, or where the picture was small already.
 */
export async function compressPicture(file: File, { type = file.type, quality = 80 } = {}) {
  if (!WRITABLE.includes(type)) return undefined
  try {
    const blob = await encode({ file, type: type as PictureType, quality: quality / 100 })
    if (blob.size >= file.size && type === file.type) return undefined
    return new File([blob], file.name, { type: blob.type })
  } catch (error) {
    console.warn('Compressing a picture:', error)
    return undefined
  }
}

/** Each picture has a worker of its own: taps stay quick, and its memory goes with it. */
function encode(job: PictureJob): Promise<Blob> {
  if (typeof OffscreenCanvas === 'undefined') return encodePicture(job)
  const worker = new Worker(new URL('./pictureWorker.ts', import.meta.url), { type: 'module' })
  return new Promise<Blob>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<{ blob?: Blob; error?: string }>) =>
      data.blob ? resolve(data.blob) : reject(new Error(data.error))
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.postMessage(job)
  }).finally(() => worker.terminate())
}
