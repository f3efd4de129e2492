import { readFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import type { FastifyRequest } from 'fastify'
import { sendFile } from '../files/sendFile'
import type { Door } from '../startServer'

export const folder = fileURLToPath(new URL('samples/', import.meta.url))

/** The world's videos, voices and photographs: `/media/samples/hill.mp4`. */
export const samples: Door = (app) => {
  app.get('/media/samples/:name', async (request: FastifyRequest<{ Params: { name: string } }>, reply) => {
    const { name } = request.params
    const bytes = /^[\w-]+\.\w+$/.test(name) && (await readFile(folder + name).catch(() => null))
    return bytes ? sendFile(request, reply, name, bytes) : reply.code(404).send()
  })
}
