import { MediaConnection, type MediaServer } from './MediaConnection'

export type MediaKind = 'audio' | 'video'

interface Options extends MediaServer {
  audio?: MediaStreamTrack
  video?: MediaStreamTrack
  /** The limits for the picture's data rate and frame rate. */
  limits?: Pick<RTCRtpEncodingParameters, 'maxBitrate' | 'maxFramerate'>
  /** Writes the offer as the server wants it. */
  written?: (offer: string) => string
}

/** This phone's sound and picture on their way to the media server. There is a place for both, filled or not. */
export class Publication extends MediaConnection {
  private readonly senders: Record<MediaKind, RTCRtpSender>

  static async start({ audio, video, limits, written, ...server }: Options): Promise<Publication> {
    const publication = new Publication(server, { audio, video }, limits)
    await publication.negotiate(written)
    return publication
  }

  private constructor(
    server: MediaServer,
    tracks: Partial<Record<MediaKind, MediaStreamTrack>>,
    limits: Options['limits'],
  ) {
    super(server)
    const senderOf = (kind: MediaKind, sendEncodings?: RTCRtpEncodingParameters[]) =>
      this.peer.addTransceiver(tracks[kind] ?? kind, { direction: 'sendonly', sendEncodings }).sender
    this.senders = { audio: senderOf('audio'), video: senderOf('video', limits && [limits]) }
  }

  /** Sends another track from now on, or none. */
  async replace(kind: MediaKind, track: MediaStreamTrack | null) {
    try {
      await this.unlessOver(this.senders[kind].replaceTrack(track))
    } catch (error) {
      // If the connection was closed meanwhile, there is nothing left to change.
      if (!this.isClosed) throw error
    }
  }

  /** What the browser says of the sound alone. */
  getSoundStats(): Promise<RTCStatsReport> {
    return this.unlessOver(this.senders.audio.getStats())
  }
}
