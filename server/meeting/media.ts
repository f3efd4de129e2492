import { randomUUID } from 'node:crypto'
import { networkInterfaces } from 'node:os'
import type { RTCPeerConnection } from 'werift'
import * as z from 'zod/mini'
import type { Door } from '../startServer'
import type { World } from '../world/World'
import { MediaStream } from './MediaStream'

const query = z.object({
  app: z.literal('live'),
  stream: z.string().check(z.minLength(1)),
  secret: z.string(),
})

/** How long a phone may be gone before its connection is given up. */
const GRACE_MS = 5000

/**
 * The media server: phones bring their sound and picture by WHIP and fetch those of others by WHEP, one POST each.
 * A DELETE to the answer's `Location` ends the connection at once; whoever goes without it is noticed later.
 */
export const media: Door = (app, local) => {
  const streams = new WeakMap<World, Map<string, MediaStream>>()
  const connections = new Map<string, RTCPeerConnection>()

  const streamOf = (name: string) => {
    const { world } = local
    if (!streams.has(world)) streams.set(world, new Map())
    const known = streams.get(world)!
    if (!known.has(name)) {
      // Phones name their stream "roomId_userId".
      const [, roomId = '', userId = ''] = /^(.*)_(.*)$/.exec(name) ?? []
      known.set(name, new MediaStream((packet) => world.rooms.find(roomId)?.take(userId, packet)))
    }
    return known.get(name)!
  }

  /** Gives the answer to an offer, once `attach` has said what the connection is for. */
  const connect = async (
    offer: string,
    address: string,
    attach: (connection: RTCPeerConnection) => unknown,
  ) => {
    const connection = await newConnection(address)
    const id = randomUUID()
    connections.set(id, connection)
    let grace: NodeJS.Timeout | undefined
    connection.connectionStateChange.subscribe((state) => {
      clearTimeout(grace)
      if (state === 'disconnected') grace = setTimeout(() => connection.close(), GRACE_MS)
      if (state === 'failed') void connection.close()
      if (state === 'closed') connections.delete(id)
    })
    try {
      // Phones are found by the packets that they send: their own lists of addresses only cost time.
      const sdp = offer.replace(/^a=candidate:.*\r\n/gm, '')
      await connection.setRemoteDescription({ type: 'offer', sdp })
      await attach(connection)
      await connection.setLocalDescription(await connection.createAnswer())
      return { id, answer: connection.localDescription!.sdp }
    } catch (error) {
      await connection.close()
      throw error
    }
  }

  app.addContentTypeParser('application/sdp', { parseAs: 'string' }, async (_: unknown, body: string) => body)
  app.addHook('onClose', () => Promise.all([...connections.values()].map((one) => one.close())))

  for (const way of ['whip', 'whep'] as const) {
    app.post<{ Body: string }>(`/rtc/v1/${way}/`, async (request, reply) => {
      const asked = z.safeParse(query, request.query)
      if (!asked.success) return reply.code(400).send()
      if (asked.data.secret !== local.world.mediaSecret) return reply.code(403).send()
      const stream = streamOf(asked.data.stream)
      if (way === 'whep' && !stream.isLive) return reply.code(404).send()
      const { id, answer } = await connect(
        request.body,
        request.socket.localAddress ?? '',
        way === 'whep'
          ? (connection) => stream.play(connection)
          : (connection) => {
              stream.publish(connection)
              connection.connectionStateChange.subscribe((state) => {
                if (state === 'closed') stream.end(connection)
              })
            },
      )
      return reply
        .code(201)
        .header('location', `/rtc/v1/connections/${id}`)
        .type('application/sdp')
        .send(answer)
    })
  }

  app.delete<{ Params: { id: string } }>('/rtc/v1/connections/:id', async ({ params }, reply) => {
    await connections.get(params.id)?.close()
    return reply.code(200).send()
  })
}

/** Fetched when the first phone comes: it takes longer to load than the rest of the server. */
async function newConnection(address: string): Promise<RTCPeerConnection> {
  const {
    RTCPeerConnection,
    useAudioLevelIndication: audioLevel,
    useOPUS: opus,
    useVP8: vp8,
  } = await import('werift')
  return new RTCPeerConnection({
    codecs: { audio: [opus()], video: [vp8()] },
    headerExtensions: { audio: [audioLevel()] },
    // Without this the library would ask a server outside.
    iceServers: [],
    iceUseDefaultStunServer: false,
    iceUseIpv6: false,
    iceInterfaceAddresses: { udp4: reachable(/[\d.]+$/.exec(address)?.[0] ?? '127.0.0.1') },
  })
}

/** Firefox sends no sound and no pictures to 127.0.0.1: any other address of this machine does as well. */
function reachable(address: string): string {
  if (!address.startsWith('127.')) return address
  const others = Object.values(networkInterfaces()).flatMap((addresses) => addresses ?? [])
  return others.find(({ family, internal }) => family === 'IPv4' && !internal)?.address ?? address
}
