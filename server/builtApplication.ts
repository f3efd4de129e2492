import files from '@fastify/static'
import type { Door } from './startServer'

/**
 * The application as `vite build` left it in `dist`. As a function, `dist` is asked at each request: several servers
 * may answer by turns, and have different versions.
 */
export const builtApplication =
  (dist: string | (() => string)): Door =>
  async (app) => {
    const folder = typeof dist === 'string' ? () => dist : dist
    await app.register(files, { root: folder(), serve: false, preCompressed: true, cacheControl: false })
    app.get('/*', ({ url }, reply) => {
      const path = url.replace(/\?.*/, '')
      reply.header('cache-control', cachingOf(path)).sendFile(decodeURI(path), folder())
    })
    // Every page of the application has an address of its own and is opened by the one document. As with most servers,
    // so is every address that leads nowhere.
    app.setNotFoundHandler(({ method }, reply) => {
      if (method === 'GET') reply.header('cache-control', 'no-cache').sendFile('index.html', folder())
      else reply.code(404).send()
    })
  }

function cachingOf(path: string) {
  // The build names these by their content: whoever has one never asks for it again.
  if (path.startsWith('/assets/')) return 'max-age=31536000, immutable'
  // Browsers ask for these files with every step in the history.
  if (/^\/(icon|manifest)/.test(path)) return 'max-age=86400'
  return 'no-cache'
}
