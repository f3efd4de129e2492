import { MediaConnection, type MediaServer } from './MediaConnection'

interface Options extends MediaServer {
  /** Off: only the sound. */
  withVideo: boolean
}

/** What another phone sends, as the media server hands it on. */
export class Playback extends MediaConnection {
  /** For a media element: without one nothing is heard, nor are there levels. */
  readonly stream = new MediaStream()

  static async start(options: Options): Promise<Playback> {
    const playback = new Playback(options)
    await playback.negotiate()
    return playback
  }

  private constructor({ withVideo, ...server }: Options) {
    super(server)
    for (const kind of withVideo ? ['audio', 'video'] : ['audio'])
      this.stream.addTrack(this.peer.addTransceiver(kind, { direction: 'recvonly' }).receiver.track)
  }
}
