import { isSafari } from '../device/isSafari'

/** What a database keeps of a file's bytes. */
export type StoredBytes = Blob | { data: ArrayBuffer; type: string }

/**
 * Private windows of Safari can't keep a Blob in a database: the transaction fails, or never ends and blocks the
 * database for every page. There it becomes plain data. Other windows keep the Blob, which needs no memory.
 */
export async function storedBytes(bytes: Blob): Promise<StoredBytes> {
  const { type } = bytes
  if (isSafari() && !(await hasFileSystem())) return { data: await bytes.arrayBuffer(), type }
  return new Blob([bytes], { type })
}

export function fileOf({ bytes, name }: { bytes: StoredBytes; name: string }): File {
  return new File(['data' in bytes ? bytes.data : bytes], name, { type: bytes.type })
}

/** Safari refuses it to private windows. Nothing else tells them apart. */
async function hasFileSystem() {
  try {
    await navigator.storage.getDirectory()
    return true
  } catch {
    return false
  }
}
