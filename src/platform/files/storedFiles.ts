import { del, delMany, get, keys, set } from 'idb-keyval'
import { steadyStore } from '../state/steadyStore'
import { fileOf, type StoredBytes, storedBytes } from './storedBytes'

interface Stored {
  bytes: StoredBytes
  name: string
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
    return stored && fileOf(stored)
  }

  /** Writes a file, and replaces any former file at this path. */
  async write(path: string, bytes: Blob): Promise<File> {
    const name = path.slice(path.lastIndexOf('/') + 1)
    await set(path, { bytes: await storedBytes(bytes), name } satisfies Stored, this.store)
    return new File([bytes], name, { type: bytes.type })
  }

  remove(path: string): Promise<void> {
    return del(path, this.store)
  }

  /** The paths of all files in a folder, sorted. */
  async list(folder: string): Promise<string[]> {
    const all = await keys<string>(this.store)
    return all.filter((path) => path.startsWith(`${folder}/`))
  }

  async readCopy(name: string): Promise<File | undefined> {
    const path = (await this.list(COPIES)).findLast((copy) => copy.endsWith(`/${name}`))
    return path === undefined ? undefined : this.read(path)
  }

  /** Keeps a copy of what lies on a server, in place of the oldest ones. */
  async writeCopy(name: string, bytes: Blob): Promise<void> {
    await this.write(`${COPIES}/${Date.now()}/${bytes.size}/${name}`, bytes)
    await this.dropCopies(COPIES_BYTES)
  }

  /**
   * Removes the oldest copies until no more than so many bytes are left. Answers whether there were any to remove.
   * Their paths have their time and size, so that no file is read: the browser would keep the room of one that a page
   * has read.
   */
  async dropCopies(bytesLeft = 0): Promise<boolean> {
    const newestFirst = (await this.list(COPIES)).reverse()
    let size = 0
    // The paths of earlier versions have no size. Those copies go, and this once the others behind them.
    const old = newestFirst.filter((path) => (size += Number(path.split('/')[2] ?? Infinity)) > bytesLeft)
    await delMany(old, this.store)
    return old.length > 0
  }
}

export const storedFiles = new StoredFiles()
