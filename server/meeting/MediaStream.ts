import type { RTCPeerConnection, RTCRtpReceiver, RTCRtpSender, RTCRtpTransceiver } from 'werift'
import type { MediaPacket } from '../world/meetings/MediaPacket'

/**
 * The shortest time between two requests for a key frame. More key frames would fill the line; viewers who come late
 * share one.
 */
const KEY_FRAME_EVERY_MS = 300
/** With each piece of sound phones say how far below the loudest it is, in dB. */
const LEVEL = 'urn:ietf:params:rtp-hdrext:ssrc-audio-level'
/** A piece of sound counts as speech if it is at most so many dB below the loudest sound. */
const VOICE_WITHIN_DB = 50

type Kind = RTCRtpTransceiver['kind']
type Viewer = Partial<Record<Kind, RTCRtpSender>>

/** What one phone sends, handed on to all that watch it. They stay when it is sent anew. */
export class MediaStream {
  private source?: { connection: RTCPeerConnection; receivers: Partial<Record<Kind, RTCRtpReceiver>> }
  private readonly viewers = new Set<Viewer>()
  private keyFrameTimer?: NodeJS.Timeout
  private lastKeyFrame = 0

  constructor(private readonly onPacket: (packet: MediaPacket) => void) {}

  get isLive(): boolean {
    return this.source !== undefined
  }

  /** Takes what `connection` brings, its remote description being set. */
  publish(connection: RTCPeerConnection) {
    const former = this.source?.connection
    const receivers: Partial<Record<Kind, RTCRtpReceiver>> = {}
    for (const transceiver of connection.getTransceivers()) {
      transceiver.setDirection('recvonly')
      const { kind, receiver } = transceiver
      receivers[kind] = receiver
      receiver.track.onReceiveRtp.subscribe((packet, extensions) => {
        const isVoice = kind === 'audio' && (extensions?.[LEVEL]?.level ?? 0) < VOICE_WITHIN_DB
        this.onPacket({ stream: this, kind, packet, isVoice })
      })
    }
    this.source = { connection, receivers }
    for (const viewer of this.viewers) {
      // This isn't awaited: it ends only when the new connection stands, which needs our answer first.
      for (const [kind, sender] of Object.entries(viewer))
        void sender.replaceTrack(receivers[kind as Kind]?.track ?? null)
    }
    void former?.close()
  }

  /** Sends it to `connection` too, its remote description being set. */
  async play(connection: RTCPeerConnection) {
    const { receivers } = this.source!
    const viewer: Viewer = {}
    for (const transceiver of connection.getTransceivers()) {
      const receiver = receivers[transceiver.kind]
      if (!receiver) continue
      transceiver.setDirection('sendonly')
      viewer[transceiver.kind] = transceiver.sender
      await transceiver.sender.replaceTrack(receiver.track)
      if (transceiver.kind === 'video')
        transceiver.sender.onPictureLossIndication.subscribe(() => this.askForKeyFrame())
    }
    this.viewers.add(viewer)
    connection.connectionStateChange.subscribe((state) => {
      if (state === 'connected') this.askForKeyFrame()
      if (state === 'closed') this.viewers.delete(viewer)
    })
  }

  /** The phone sends no more by this connection; it may have begun another meanwhile. */
  end(connection: RTCPeerConnection) {
    if (this.source?.connection !== connection) return
    this.source = undefined
    clearTimeout(this.keyFrameTimer)
    this.keyFrameTimer = undefined
  }

  /**
   * Asks the phone for a key frame, without which a new viewer sees nothing. If one was asked for just now, the
   * request follows later.
   */
  askForKeyFrame() {
    this.keyFrameTimer ??= setTimeout(
      () => {
        this.keyFrameTimer = undefined
        this.lastKeyFrame = Date.now()
        const video = this.source?.receivers.video
        if (video?.track.ssrc) void video.sendRtcpPLI(video.track.ssrc)
      },
      Math.max(0, this.lastKeyFrame + KEY_FRAME_EVERY_MS - Date.now()),
    )
  }
}
