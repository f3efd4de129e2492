import type { BarcodeDetector, DetectedBarcode } from 'barcode-detector/ponyfill'

const FORMATS = ['qr_code', 'code_128'] as const

/** Finds the codes in a picture, or in what a video shows. */
interface CodeReader {
  detect(source: Blob | HTMLVideoElement): Promise<DetectedBarcode[]>
}

let reader: Promise<CodeReader> | null = null

/** The browser's own reader of codes. If the browser has none, one of ours is fetched at the first use. */
export function codeReader(): Promise<CodeReader> {
  reader ??= ownReader()
    .then((own) => own ?? fetchReader())
    .catch((error) => {
      reader = null
      throw error
    })
  return reader
}

/** The text of the first code in a picture; "" when there is none, or no picture in the file. */
export async function readPicture(file: Blob): Promise<string> {
  try {
    const [code] = await (await codeReader()).detect(file)
    return code?.rawValue ?? ''
  } catch (error) {
    console.warn('Reading a code from a picture:', error)
    return ''
  }
}

async function ownReader(): Promise<CodeReader | null> {
  const { BarcodeDetector: Own } = globalThis as { BarcodeDetector?: typeof BarcodeDetector }
  const supported = (await Own?.getSupportedFormats()) ?? []
  return Own && FORMATS.every((format) => supported.includes(format))
    ? new Own({ formats: [...FORMATS] })
    : null
}

async function fetchReader(): Promise<CodeReader> {
  const [{ BarcodeDetector, prepareZXingModule }, { default: address }] = await Promise.all([
    import('barcode-detector/ponyfill'),
    import('zxing-wasm/reader/zxing_reader.wasm?url'),
  ])
  const answer = await fetch(address)
  if (!answer.ok) throw new Error(`The reader of codes didn't come: ${answer.status}`)
  // By itself the package would fetch this file from another company's server.
  const wasmBinary = await answer.arrayBuffer()
  await prepareZXingModule({ overrides: { wasmBinary }, fireImmediately: true })
  return new BarcodeDetector({ formats: [...FORMATS] })
}
