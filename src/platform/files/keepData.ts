let asked: Promise<unknown> | undefined

/** Asks the browser, once for each start, not to clear what the application keeps when the phone runs short of room. */
export const keepData = () =>
  (asked ??= ask().catch((error) => console.warn('Asking to keep the data:', error)))

async function ask() {
  const storage = globalThis.navigator?.storage
  if (storage?.persist && !(await storage.persisted())) await storage.persist()
}
