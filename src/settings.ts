const env = import.meta.env ?? {}
const origin = typeof location === 'undefined' ? 'http://localhost' : location.origin

/** Every address, key and identifier from outside. Each can be set when the application is built. */
export const settings = {
  /** The operator's HTTP API. */
  apiUrl: env.VITE_API_URL ?? `${origin}/api`,
}
