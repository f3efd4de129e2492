import type { RTCRtpTransceiver, RtpPacket } from 'werift'

/** A piece of sound or picture on its way from somebody in a room to the others. */
export interface MediaPacket {
  kind: RTCRtpTransceiver['kind']
  packet: RtpPacket
  /** Somebody speaks in it. */
  isVoice: boolean
  stream: {
    /** The next picture is then one that needs none before it. */
    askForKeyFrame(): void
  }
}
