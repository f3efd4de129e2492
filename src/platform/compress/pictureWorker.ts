import { encodePicture, type PictureJob } from './encodePicture'

addEventListener('message', async ({ data }: MessageEvent<PictureJob>) => {
  try {
    postMessage({ blob: await encodePicture(data) })
  } catch (error) {
    postMessage({ error: String(error) })
  }
})
