import type { FastifyRequest } from 'fastify'
import type { Door } from '../../startServer'
import { html, page } from '../page'

type Marker = Partial<Record<'name' | 'location' | 'title', string>>

/** In place of the map applications: a place with its marker. */
export const mapApps: Door = (app) => {
  app.get('/apps/map', ({ query }: FastifyRequest<{ Querystring: Marker }>, reply) => {
    const { name = '地图', location = '', title = '' } = query
    const picture = `/v3/staticmap?location=${encodeURIComponent(location)}`
    return reply.type('text/html; charset=utf-8').send(
      page(
        name,
        'plain',
        html`<p class="shop">${name}</p><h1>${title}</h1>
          <p><img src="${picture}" alt="地图" style="width:100%;border-radius:12px"></p><p class="shop">${location}</p>`,
      ),
    )
  })
}
