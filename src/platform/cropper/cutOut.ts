export interface CutOut {
  x: number
  y: number
  width: number
  height: number
}

/** A part of a picture as a file of its own. */
export async function cutOut(file: File, area: CutOut, type: string, maxSide: number): Promise<File> {
  const picture = await createImageBitmap(file)
  const scale = Math.min(1, maxSide / Math.max(area.width, area.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(area.width * scale)
  canvas.height = Math.round(area.height * scale)
  const context = canvas.getContext('2d')!
  // What is transparent would become black in a JPEG.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, area.x, area.y, area.width, area.height, 0, 0, canvas.width, canvas.height)
  picture.close()
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, 0.92))
  if (!blob) throw new Error('The picture could not be written')
  const ending = blob.type.slice('image/'.length).replace('jpeg', 'jpg')
  return new File([blob], `${file.name.replace(/\.[^.]*$/, '') || 'picture'}.${ending}`, { type: blob.type })
}
