/** Width and height as shown; 0 where no picture can be read. */
export async function pictureSize(path: string): Promise<{ width: number; height: number }> {
  if (!path || typeof Image === 'undefined') return { width: 0, height: 0 }
  const image = new Image()
  await new Promise((resolve) => {
    image.onload = image.onerror = resolve
    image.src = path
  })
  return { width: image.naturalWidth, height: image.naturalHeight }
}
