import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'

const END_OF_ARCHIVE = 0x06054b50
const END_SIZE = 22
const MAGIC = 'APK Sig Block 42'
/** The second form of an Android signature, which every package since 2016 bears. */
const SIGNATURES = 0x7109871a

/**
 * The SHA-256 of the certificate with which an Android package was signed; undefined for any other file. The phone
 * itself checks whether the signature fits, when it installs the package.
 */
export async function packageSigner(file: Blob): Promise<string | undefined> {
  try {
    const end = await read(file, file.size - END_SIZE, file.size)
    if (end.getUint32(0, true) !== END_OF_ARCHIVE) return
    const directory = end.getUint32(16, true)
    const foot = await read(file, directory - 24, directory)
    if (textOf(foot, 8) !== MAGIC) return
    const size = Number(foot.getBigUint64(0, true))
    return signerIn(await read(file, directory - size, directory - 24))
  } catch (error) {
    console.warn('Reading the signature of a package:', error)
  }
}

/** The way to the certificate: the signers, the first one, what was signed, the certificates in it, the first one. */
const WAY = [0, 0, 0, 1, 0]

/** The block is a row of entries, each with its length and what it is. */
function signerIn(block: DataView): string | undefined {
  for (let at = 0; at < block.byteLength; ) {
    const length = Number(block.getBigUint64(at, true))
    if (block.getUint32(at + 8, true) === SIGNATURES) {
      const { buffer, byteOffset, byteLength } = WAY.reduce(
        (view, index) => parts(view)[index]!,
        part(block, at + 12, length - 4),
      )
      return bytesToHex(sha256(new Uint8Array(buffer as ArrayBuffer, byteOffset, byteLength)))
    }
    at += 8 + length
  }
}

/** Splits a block into its parts. Each part begins with its length. */
function parts(view: DataView): DataView[] {
  const found: DataView[] = []
  for (let at = 0; at < view.byteLength; ) {
    const length = view.getUint32(at, true)
    found.push(part(view, at + 4, length))
    at += 4 + length
  }
  return found
}

const part = (view: DataView, at: number, length: number) =>
  new DataView(view.buffer, view.byteOffset + at, length)

const read = async (file: Blob, from: number, to: number) =>
  new DataView(await file.slice(from, to).arrayBuffer())

const textOf = (view: DataView, at: number) =>
  new TextDecoder().decode(new Uint8Array(view.buffer, view.byteOffset + at))
