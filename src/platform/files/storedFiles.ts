import { del, get, keys, set } from 'idb-keyval'
import { steadyStore } from '../state/steadyStore'

interface Stored {
  bytes: Blob
  name: string
}

/**
 * Files that outlive the page, by path: `downloads/report.pdf`. A file is there whole or not at all: nobody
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
    await set(path, { bytes: new Blob([bytes], { type: bytes.type }), name } satisfies Stored, this.store)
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
}

export const storedFiles = new StoredFiles()
