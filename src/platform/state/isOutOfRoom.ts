/** Whether a database has refused to write because the phone has no room for it. */
export const isOutOfRoom = (error: unknown) => (error as Error | undefined)?.name === 'QuotaExceededError'
