import type { FastifyInstance } from 'fastify'

/** Serves `/media/KIND/NAME.svg` for each kind. A picture never changes, so browsers may keep it. */
export function drawnPictures(
  app: FastifyInstance,
  pictures: Record<string, (name: string) => string | undefined>,
) {
  for (const [kind, draw] of Object.entries(pictures)) {
    app.get<{ Params: { name: string } }>(`/media/${kind}/:name.svg`, ({ params }, reply) => {
      const picture = draw(params.name)
      if (!picture) return reply.code(404).send()
      return reply.type('image/svg+xml').header('cache-control', 'max-age=86400').send(picture)
    })
  }
}
