/**
 * Waits for a change at the server. One that fails may have been made all the same, if only its answer was lost or
 * another phone was faster: then what the page shows is loaded anew.
 */
export async function orRenew<T>(change: Promise<T>, shown: { renew(): Promise<unknown> }): Promise<T> {
  try {
    return await change
  } catch (error) {
    void shown.renew()
    throw error
  }
}
