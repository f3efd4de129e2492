import files from '@fastify/static'
import type { Door } from './startServer'

/** The application as `vite build` left it in `dist`. */
export const builtApplication =
  (dist: string): Door =>
  async (app) => {
    await app.register(files, {
      root: dist,
      cacheControl: false,
      setHeaders(response, path) {
        // The build names these by their content.
        if (path.includes('/assets/')) response.setHeader('cache-control', 'max-age=31536000, immutable')
      },
    })
    // Every page of the application has an address of its own and is opened by the one document.
    app.setNotFoundHandler(({ method, headers }, reply) =>
      method === 'GET' && headers.accept?.includes('text/html')
        ? reply.sendFile('index.html')
        : reply.code(404).send(),
    )
  }
