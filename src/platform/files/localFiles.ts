/**
 * The files of this device that the running page holds, by path. A path is an object URL: views show it, the
 * message engine sends it, and it ends with the page.
 */
class LocalFiles {
  private readonly files = new Map<string, File>()
  private readonly paths = new WeakMap<Blob, string>()

  /** The same file always has the same path. */
  pathOf(file: File): string {
    let path = this.paths.get(file)
    if (!path) {
      path = URL.createObjectURL(file)
      this.paths.set(file, path)
      this.files.set(path, file)
    }
    return path
  }

  /** The file at a path; undefined if the page that made the path has ended, or if the path was released. */
  async at(path: string | null | undefined): Promise<File | undefined> {
    if (!path?.startsWith('blob:')) return undefined
    const known = this.files.get(path)
    if (known) return known
    try {
      const blob = await (await fetch(path)).blob()
      return new File([blob], '', { type: blob.type })
    } catch {
      return undefined
    }
  }

  /** Frees the file's memory once nothing else holds it. */
  release(path: string) {
    const file = this.files.get(path)
    if (file) this.paths.delete(file)
    this.files.delete(path)
    URL.revokeObjectURL(path)
  }
}

export const localFiles = new LocalFiles()
