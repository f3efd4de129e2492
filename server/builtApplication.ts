import files from '@fastify/static'
import type { Door } from './startServer'

/** The application as `vite build` left it in `dist`. */
export const builtApplication =
  (dist: string): Door =>
  async (app) => {
    app.addHook('onSend', async ({ url }, reply) => {
      if (reply.statusCode !== 200) return
      // The build names these by their content: whoever has one never asks for it again.
      if (url.startsWith('/assets/')) reply.header('cache-control', 'max-age=31536000, immutable')
      // Browsers ask for these files with every step in the history.
      if (/^\/(icon|manifest)/.test(url)) reply.header('cache-control', 'max-age=86400')
    })
    await app.register(files, { root: dist, cacheControl: false, preCompressed: true })
    // Every page of the application has an address of its own and is opened by the one document.
    app.setNotFoundHandler(({ method, headers }, reply) =>
      method === 'GET' && headers.accept?.includes('text/html')
        ? reply.sendFile('index.html')
        : reply.code(404).send(),
    )
  }
