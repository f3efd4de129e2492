import { askWorker } from './askWorker'
import type { GifJob } from './gif/gifWorker'

/**
 * Writes a moving picture anew so that it has no more than `target` bytes, or as few as it can have. One that is small
 * already, or that can't be read, comes back as it is.
 */
export async function compressGif(file: File, target: number): Promise<File> {
  if (file.size <= target) return file
  try {
    const worker = new Worker(new URL('./gif/gifWorker.ts', import.meta.url), { type: 'module' })
    const bytes = await askWorker<GifJob, Uint8Array<ArrayBuffer>>(worker, { file, target })
    return bytes.length < file.size ? new File([bytes], file.name, { type: file.type }) : file
  } catch (error) {
    console.warn('Compressing a moving picture:', error)
    return file
  }
}
