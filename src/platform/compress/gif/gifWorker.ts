import { answerJobs } from '../askWorker'
import { shrinkGif } from './shrinkGif'

export interface GifJob {
  file: Blob
  target: number
}

answerJobs(async ({ file, target }: GifJob) => shrinkGif(new Uint8Array(await file.arrayBuffer()), target))
