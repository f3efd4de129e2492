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
      // Vite answers its own WebSocket requests directly at the HTTP server.
      if (!request.ws) vite.middlewares(request.raw, reply.raw)
    })
  },
})
