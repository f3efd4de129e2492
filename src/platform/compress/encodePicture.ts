/** Formats that a browser can write. */
export type PictureType = 'image/jpeg' | 'image/png' | 'image/webp'

export interface PictureJob {
  file: Blob
  type: PictureType
  /** 0 to 1. */
  quality: number
}

/** No picture is made narrower than this, so that a long screenshot stays readable. */
const MIN_WIDTH = 1920
const MIN_HEIGHT = 1080

/** Writes a picture anew, upright and no larger than a full screen needs. Works in a worker too. */
export async function encodePicture({ file, type, quality }: PictureJob): Promise<Blob> {
  const picture = await createImageBitmap(file)
  const scale = Math.min(1, Math.max(MIN_WIDTH / picture.width, MIN_HEIGHT / picture.height))
  const width = Math.round(picture.width * scale)
  const height = Math.round(picture.height * scale)
  try {
    if (typeof OffscreenCanvas !== 'undefined') {
      const canvas = new OffscreenCanvas(width, height)
      canvas.getContext('2d')!.drawImage(picture, 0, 0, width, height)
      return await canvas.convertToBlob({ type, quality })
    }
    const canvas = document.createElement('canvas')
    Object.assign(canvas, { width, height })
    canvas.getContext('2d')!.drawImage(picture, 0, 0, width, height)
    return await new Promise<Blob>((resolve, reject) => {
      canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('Not written'))), type, quality)
    })
  } finally {
    picture.close()
  }
}
