import { del, delMany, entries, get, keys, set } from 'idb-keyval'
import { steadyStore } from '../state/steadyStore'

interface Stored {
  bytes: Blob
  name: string
  writtenAt: number
}

/** Copies of what lies on a server. They may go whenever the phone needs their room. */
const COPIES = 'downloads'
/** So much of the newest copies stays while there is room. */
const COPIES_BYTES = 100 * 1024 * 1024

/**
 * Files that outlive the page, by path: `meeting_logs/monday.log`. A file is there whole or not at all: nobody
 * reads one while it is being written.
 */
class StoredFiles {
  private readonly store = steadyStore('files', 'files')

  async read(path: string): Promise<File | undefined> {
    const stored = await get<Stored>(path, this.store)
    return stored && new File([stored.bytes], stored.name, { type: stored.bytes.type })
  }

  /** Writes a file, and replaces any former file at this path. */
  async write(path: string, bytes: Blob): Promise<File> {
    const name = path.slice(path.lastIndexOf('/') + 1)
    const stored: Stored = { bytes: new Blob([bytes], { type: bytes.type }), name, writtenAt: Date.now() }
    await set(path, stored, this.store)
    return new File([bytes], name, { type: bytes.type })
  }

  remove(path: string): Promise<void> {
    return del(path, this.store)
  }

  /** The paths of all files in a folder. */
  async list(folder: string): Promise<string[]> {
    const all = await keys<string>(this.store)
    return all.filter((path) => path.startsWith(`${folder}/`))
  }

  readCopy(name: string): Promise<File | undefined> {
    return this.read(`${COPIES}/${name}`)
  }

  /** Keeps a copy of what lies on a server, in place of the oldest ones. */
  async writeCopy(name: string, bytes: Blob): Promise<void> {
    await this.write(`${COPIES}/${name}`, bytes)
    await this.dropCopies(COPIES_BYTES)
  }

  /** Removes the oldest copies until no more than so many bytes are left. Answers whether there were any to remove. */
  async dropCopies(bytesLeft = 0): Promise<boolean> {
    const all = await entries<string, Stored>(this.store)
    const copies = all.filter(([path]) => path.startsWith(`${COPIES}/`))
    let size = 0
    const old = copies
      .toSorted(([, a], [, b]) => b.writtenAt - a.writtenAt)
      .flatMap(([path, { bytes }]) => ((size += bytes.size) > bytesLeft ? path : []))
    await delMany(old, this.store)
    return old.length > 0
  }
}

export const storedFiles = new StoredFiles()
