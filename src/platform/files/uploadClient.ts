/**
 * The client for uploads: the browser's `fetch` doesn't tell how much it has sent. It is loaded with the first
 * upload.
 */
export const uploadClient = async () => (await import('axios')).default
