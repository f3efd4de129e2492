/** The browser's `fetch` tells no progress of what it sends. What does comes with the first file that leaves the phone. */
export const uploadClient = async () => (await import('axios')).default
