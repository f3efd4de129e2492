import { MediaConnection, type MediaServer } from './MediaConnection'
import type { MediaKind } from './Publication'

interface Options extends MediaServer {
  /** False plays the sound only. */
  withVideo: boolean
}

/** What another phone sends, as the media server hands it on. */
export class Playback extends MediaConnection {
  /** For a media element: without one nothing is heard, nor are there levels. */
  readonly stream = new MediaStream()
  private readonly sound: RTCRtpReceiver

  static async start(options: Options): Promise<Playback> {
    const playback = new Playback(options)
    await playback.negotiate()
    return playback
  }

  private constructor({ withVideo, ...server }: Options) {
    super(server)
    const receive = (kind: MediaKind) => {
      const { receiver } = this.peer.addTransceiver(kind, { direction: 'recvonly' })
      this.stream.addTrack(receiver.track)
      // Muted is a track as long as nothing arrives.
      receiver.track.addEventListener('unmute', () => server.note?.(`${kind} arrives`))
      receiver.track.addEventListener('mute', () => server.note?.(`${kind} has stopped`))
      return receiver
    }
    this.sound = receive('audio')
    if (withVideo) receive('video')
  }

  /** How many pieces of sound and picture have come by this connection. A muted microphone sends them too. */
  async countPackets(): Promise<number> {
    const reports: RTCInboundRtpStreamStats[] = [...(await this.unlessOver(this.peer.getStats())).values()]
    return reports
      .filter(({ type }) => type === 'inbound-rtp')
      .reduce((count, { packetsReceived = 0 }) => count + packetsReceived, 0)
  }

  /** What the browser says of the sound alone: all of a connection costs a phone more. */
  getSoundStats(): Promise<RTCStatsReport> {
    return this.unlessOver(this.sound.getStats())
  }
}
