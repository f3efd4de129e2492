import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { encode } from 'uqr'

const WIDTH = 640
const HEIGHT = 480
const MODULE = 12

/** The file that the cameras of all phones in this run show. */
export const cameraFilm = join(mkdtempSync(join(tmpdir(), 'camera-')), 'film.y4m')

/** Makes the cameras show a QR code, or an empty picture. A camera shows it after it was opened again. */
export function holdBeforeCameras(text?: string) {
  const luma = Buffer.alloc(WIDTH * HEIGHT, 200)
  if (text) {
    const { size, data } = encode(text, { border: 4 })
    const [left, top] = [WIDTH, HEIGHT].map((length) => Math.floor((length - size * MODULE) / 2))
    for (let y = 0; y < size * MODULE; y++) {
      for (let x = 0; x < size * MODULE; x++) {
        const isDark = data[Math.floor(y / MODULE)]![Math.floor(x / MODULE)]
        luma[(top! + y) * WIDTH + left! + x] = isDark ? 16 : 235
      }
    }
  }
  const colours = Buffer.alloc((WIDTH * HEIGHT) / 2, 128)
  const head = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`
  writeFileSync(cameraFilm, Buffer.concat([Buffer.from(head), luma, colours]))
}

holdBeforeCameras()
