import { askWorker } from './askWorker'
import { encodePicture, type PictureJob, type PictureType } from './encodePicture'

const WRITABLE: string[] = ['image/jpeg', 'image/png', 'image/webp'] satisfies PictureType[]

/**
 * Writes a picture anew in its own format with less bytes. It comes back as it is where the browser can't read or
 * write the format, as a moving one, and where it was small already.
 */
export async function compressPicture(file: File, quality = 80): Promise<File> {
  if (!WRITABLE.includes(file.type)) return file
  try {
    const blob = await encode({ file, type: file.type as PictureType, quality: quality / 100 })
    // Safari writes PNG in place of WebP.
    return blob.size < file.size && blob.type === file.type
      ? new File([blob], file.name, { type: blob.type })
      : file
  } catch (error) {
    console.warn('Compressing a picture:', error)
    return file
  }
}

function encode(job: PictureJob): Promise<Blob> {
  if (typeof OffscreenCanvas === 'undefined') return encodePicture(job)
  return askWorker(new Worker(new URL('./pictureWorker.ts', import.meta.url), { type: 'module' }), job)
}
