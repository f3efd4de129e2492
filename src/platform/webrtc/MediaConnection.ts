import { observable, reaction } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { fetchText } from '../files/fetchText'

const ANSWER_WITHIN_MS = 10_000
/** A connection that has gone quiet may come back by itself. */
const RECOVERS_WITHIN_MS = 2000
/** Addresses that the phone finds later are done without: media servers hardly need them, and everybody waits. */
const ADDRESSES_WITHIN_MS = 1000

export interface MediaServer {
  /** Where the offer goes. It may hold a secret, so no failure names it. */
  url: string
  /** Tells phones their address as seen from outside: "stun:host:port". */
  stunUrl?: string
  /** The connection ends with it, and never begins once it has ended. */
  signal: AbortSignal
}

/** The media server has answered no. */
class MediaRefused extends Error {
  constructor(
    readonly status: number,
    body: string,
  ) {
    super(`status=${status}, body=${body}`)
  }
}

/** A connection with a media server that carries one way only. */
export class MediaConnection {
  /** Sound and picture pass. */
  @observable accessor isStanding = false
  protected readonly peer: RTCPeerConnection
  private resource?: string
  private readonly life = new AbortController()
  /** Fails as soon as the connection is closed. */
  private readonly over: Promise<never>

  protected constructor(private readonly server: MediaServer) {
    server.signal.throwIfAborted()
    const { signal } = this.life
    this.over = new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
    this.over.catch(() => {})
    const iceServers = server.stunUrl ? [{ urls: server.stunUrl }] : []
    this.peer = new RTCPeerConnection({ iceTransportPolicy: 'all', iceServers })
    this.peer.addEventListener('connectionstatechange', () => {
      this.isStanding = this.state === 'connected'
    })
    server.signal.addEventListener('abort', this.close)
  }

  get state(): RTCPeerConnectionState {
    return this.peer.connectionState
  }

  protected get isClosed(): boolean {
    return this.life.signal.aborted
  }

  /**
   * Hears that nothing passes any more; not that it was closed here. With another network nothing will, though browsers
   * take seconds to see it.
   */
  onLost(hear: () => void) {
    reaction(
      () => connectivity.type,
      () => connectivity.isOnline && hear(),
      { signal: this.life.signal },
    )
    this.peer.addEventListener('connectionstatechange', () => {
      if (this.state === 'failed') hear()
      // Browsers hope for another ten seconds or more; a new connection stands in one.
      if (this.state === 'disconnected')
        setTimeout(() => this.state === 'disconnected' && hear(), RECOVERS_WITHIN_MS)
    })
  }

  readonly close = () => {
    this.server.signal.removeEventListener('abort', this.close)
    this.peer.close()
    this.isStanding = false
    // Else the server notices only after some seconds. Some have no such address.
    if (this.resource) fetch(this.resource, { method: 'DELETE', keepalive: true }).catch(() => {})
    this.resource = undefined
    this.life.abort(this.server.signal.reason)
  }

  /** What a browser has begun on a connection that is closed meanwhile never ends by itself. */
  protected unlessOver<T>(work: Promise<T>): Promise<T> {
    return Promise.race([work, this.over])
  }

  /** Offers what the connection was prepared for, `written` in the server's way, and takes the answer. */
  protected async negotiate(written = (offer: string) => offer) {
    const { peer, server } = this
    try {
      await this.unlessOver(peer.setLocalDescription())
      await this.unlessOver(this.findAddresses())
      const { status, headers, text } = await fetchText(server.url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/sdp' },
        body: written(peer.localDescription!.sdp),
        signal: server.signal,
        timeoutMs: ANSWER_WITHIN_MS,
      })
      if (status !== 200 && status !== 201) throw new MediaRefused(status, text)
      const resource = headers.get('location')
      if (resource) this.resource = new URL(resource, new URL(server.url, location.href)).href
      // Left meanwhile: the server has a connection that nobody uses.
      server.signal.throwIfAborted()
      await this.unlessOver(peer.setRemoteDescription({ type: 'answer', sdp: text }))
    } catch (error) {
      this.close()
      server.signal.throwIfAborted()
      throw error
    }
  }

  private async findAddresses() {
    const { peer } = this
    if (peer.iceGatheringState === 'complete') return
    await new Promise<void>((done) => {
      const timer = setTimeout(done, ADDRESSES_WITHIN_MS)
      peer.addEventListener('icegatheringstatechange', () => {
        if (peer.iceGatheringState !== 'complete') return
        clearTimeout(timer)
        done()
      })
    })
  }
}
