/**
 * Builds a buffer of `bytes` zeros, then a signing block of nested parts that each carry their
 * length in front, then a 22-byte tail that records the offset at which it starts itself.
 */
const MAGIC = 'APK Sig Block 42'
const SIGNATURES = 0x7109871a
const CERTIFICATE = 'The operator of the local server'

/** Stands in for the application's own package: signed by the operator, with nothing in it. */
export function appPackage(bytes: number): Buffer {
  const signer = sized(sized(sized(), sized(sized(Buffer.from(CERTIFICATE))), sized()), sized(), sized())
  const entry = Buffer.concat([number(SIGNATURES), sized(signer)])
  // Counts what follows the first size field: 8 bytes for the entry's length, the entry, 8 for the
  // repeated size and 16 for MAGIC.
  const size = long(8 + entry.length + 24)
  const block = [size, long(entry.length), entry, size, Buffer.from(MAGIC)]
  const files = Buffer.concat([Buffer.alloc(bytes), ...block])
  const end = [number(0x06054b50), Buffer.alloc(12), number(files.length), Buffer.alloc(2)]
  return Buffer.concat([files, ...end])
}

function number(value: number): Buffer {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32LE(value)
  return bytes
}

const long = (value: number) => Buffer.concat([number(value), Buffer.alloc(4)])

function sized(...parts: Buffer[]): Buffer {
  const body = Buffer.concat(parts)
  return Buffer.concat([number(body.length), body])
}
