import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

const PIECE_BYTES = 4 * 1024 * 1024

/** The MD5 of a file's bytes as 32 lower-case digits, read in pieces: a long video never stands in memory. */
export async function md5Of(file: Blob): Promise<string> {
  const hash = md5.create()
  for (let at = 0; at < file.size; at += PIECE_BYTES) {
    hash.update(new Uint8Array(await file.slice(at, at + PIECE_BYTES).arrayBuffer()))
  }
  return bytesToHex(hash.digest())
}
