import { installPackages } from './install.mjs'
import { serve } from './serve.mjs'

installPackages()
const { createServer } = await import('vite')

await serve({
  async pages(app) {
    const vite = await createServer({ server: { middlewareMode: true, hmr: { server: app.server } } })
    app.addHook('onClose', () => vite.close())
    app.setNotFoundHandler((request, reply) => {
      reply.hijack()
      // Vite takes its own WebSocket from the server itself.
      if (!request.ws) vite.middlewares(request.raw, reply.raw)
    })
  },
})
