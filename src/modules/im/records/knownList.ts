import { imEngine } from '@/platform/im_engine'

/** Reads a list that this phone keeps. null: it is empty, but perhaps only because nothing has come from the server yet. */
export async function knownList<T>(read: () => Promise<T[]>): Promise<T[] | null> {
  const [isComplete, list] = await Promise.all([imEngine.isComplete(), read()])
  return list.length || isComplete ? list : null
}

/** The same for a `PagedList`: it fails then, and is asked for again once something has come. */
export async function needKnownList<T>(read: () => Promise<T[]>): Promise<T[]> {
  const list = await knownList(read)
  if (!list) throw new Error('Nothing has come from the server yet')
  return list
}
