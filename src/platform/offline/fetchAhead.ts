const unmissed = new WeakSet<object>()

/**
 * Fetches a module that nobody has asked for yet. It may fail: the module is fetched again when it is needed, and only
 * then is it missed.
 */
export async function fetchAhead<Module>(fetch: () => Promise<Module>): Promise<Module | undefined> {
  try {
    return await fetch()
  } catch (error) {
    unmissed.add(error as Error)
    console.warn('Fetching ahead:', error)
  }
}

/**
 * Whether somebody needs the module that failed with this error: it wasn't only fetched ahead. To be asked once for
 * each failure, since a module that can't be read fails with the same error each time.
 */
export const isMissed = (failure: Error) => !unmissed.delete(failure)
