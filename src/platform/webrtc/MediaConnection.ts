import { observable, reaction } from 'mobx'
import { connectivity } from '../connectivity/connectivity'
import { fetchText } from '../files/fetchText'

const ANSWER_WITHIN_MS = 10_000
/** A connection that has gone quiet may come back by itself. */
const RECOVERS_WITHIN_MS = 2000
/**
 * How long to wait for the phone's network addresses. Later ones are left out: media servers hardly need them, and
 * the user is waiting.
 */
const ADDRESSES_WITHIN_MS = 1000

export interface MediaServer {
  /** The address to which the offer is sent. It may contain a secret, so no error message names it. */
  url: string
  /** Tells phones their address as seen from outside: "stun:host:port". */
  stunUrl?: string
  /** The connection ends when this signal aborts, and never begins if it has aborted already. */
  signal: AbortSignal
  /** Is told what becomes of the connection, for a log. */
  note?(event: string): void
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
  /** True while sound and picture can pass. */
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
      server.note?.(`connection state: ${this.state}`)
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
   * Runs `hear` when the connection is lost, not when it was closed here. A phone that changes its network loses the
   * connection, though browsers notice that only after seconds.
   */
  onLost(hear: () => void) {
    reaction(
      () => connectivity.type,
      () => connectivity.isOnline && hear(),
      { signal: this.life.signal },
    )
    this.peer.addEventListener('connectionstatechange', () => {
      if (this.state === 'failed') hear()
      // Browsers wait ten seconds or more for a lost connection to come back. A new one can be built in one second.
      if (this.state === 'disconnected')
        setTimeout(() => this.state === 'disconnected' && hear(), RECOVERS_WITHIN_MS)
    })
  }

  readonly close = () => {
    if (!this.isClosed) this.server.note?.('connection closed')
    this.server.signal.removeEventListener('abort', this.close)
    this.peer.close()
    this.isStanding = false
    // Without this request the server would notice the end only after some seconds. Some servers give no address for
    // it.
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
      const { host } = new URL(server.url, location.href)
      server.note?.(`offer to ${host} (gatheringComplete=${peer.iceGatheringState === 'complete'})`)
      const { status, headers, text } = await fetchText(server.url, {
        method: 'POST',
        headers: { 'Content-Type': 'application/sdp' },
        body: written(peer.localDescription!.sdp),
        signal: server.signal,
        timeoutMs: ANSWER_WITHIN_MS,
      })
      server.note?.(`response: ${status}`)
      if (status !== 200 && status !== 201) throw new MediaRefused(status, text)
      const resource = headers.get('location')
      if (resource) this.resource = new URL(resource, new URL(server.url, location.href)).href
      // The user has left meanwhile: the server has opened a connection that nobody uses.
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
