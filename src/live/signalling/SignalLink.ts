import { settings } from '@/settings'
import { MeetingLog } from '../log/MeetingLog'
import { type Frame, FrameReader, writeFrame } from './frames'

const CONNECT_WITHIN_MS = 3000
const QUEUE = '/user/queue/meeting'

const log = MeetingLog.from('MeetingSignal')

interface Listener {
  hear(message: string): void
  /** Runs when an open link has ended, cut off or closed by this phone. */
  onEnd(): void
}

/** A request wasn't sent, or the server hasn't carried it out. */
export class SignalLost extends Error {}

/** One link to the meeting service, in STOMP 1.2, from the greeting until it is cut. */
export class SignalLink {
  private constructor(
    private readonly socket: WebSocket,
    private readonly onEnd: () => void,
  ) {}

  /** Resolves once the server has accepted the link. Signals for this phone alone arrive from then on. */
  static async open(token: string, { hear, onEnd }: Listener): Promise<SignalLink> {
    log(`Connecting to ${settings.meetingWsUrl}`)
    const socket = new WebSocket(settings.meetingWsUrl)
    const link = new SignalLink(socket, onEnd)
    const timer = setTimeout(() => socket.close(), CONNECT_WITHIN_MS)
    try {
      await new Promise<void>((resolve, reject) => {
        const reader = new FrameReader()
        socket.onopen = () =>
          link.write('CONNECT', { 'accept-version': '1.2', 'heart-beat': '0,0', Authorization: token })
        socket.onmessage = ({ data }) => {
          for (const { command, headers, body } of reader.read(String(data))) {
            if (command === 'CONNECTED') resolve()
            if (command === 'MESSAGE') hear(body)
            if (command === 'ERROR') log(`STOMP Error: ${headers.message ?? ''} ${body}`)
          }
        }
        socket.onclose = () => reject(new SignalLost('Signal connect timeout (no CONNECTED frame)'))
      })
    } finally {
      clearTimeout(timer)
    }
    log('Connected to STOMP server')
    socket.onclose = ({ code }) => {
      log(`WebSocket connection closed (code=${code})`)
      onEnd()
    }
    link.subscribe('sub-user-queue', QUEUE)
    return link
  }

  subscribe(id: string, destination: string) {
    this.write('SUBSCRIBE', { id, destination })
    log(`Subscribed to ${destination}`)
  }

  /** Fails if the link is cut. */
  send(destination: string, message: object, headers: Frame['headers'] = {}) {
    this.write('SEND', { destination, ...headers }, JSON.stringify(message))
  }

  close() {
    if (this.socket.readyState === WebSocket.OPEN) this.write('DISCONNECT', {})
    this.socket.close()
  }

  /** Ends a link that is dead. Browsers notice that themselves only after minutes. */
  giveUp() {
    log('No answer, connection given up')
    this.socket.close()
    this.onEnd()
  }

  private write(command: string, headers: Frame['headers'], body?: string) {
    if (this.socket.readyState !== WebSocket.OPEN) throw new SignalLost('The meeting service is out of reach')
    this.socket.send(writeFrame(command, headers, body))
  }
}
