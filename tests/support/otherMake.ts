import type { Page } from 'playwright-core'

interface Entering {
  roomId: string
  userId: string
  token: string
  /** The media server's. */
  secret: string
}

interface OtherMake {
  /** Cuts the link. Sound goes other ways, and goes on. */
  cut(): void
  comeBack(): Promise<void>
  /** Whether sound comes from the person whose stream was announced last. */
  hears(): Promise<boolean>
}
declare const phone: OtherMake

/**
 * Enters a room as phones of another make do: on a page without our application, in frames and requests written here by
 * hand. When such a phone is back after a cut it doesn't publish anew, but tells only in which state its stream is.
 */
export async function enterWithOtherMake(page: Page, entering: Entering): Promise<OtherMake> {
  await page.evaluate(enter, entering)
  return {
    cut: () => void page.evaluate(() => phone.cut()),
    comeBack: () => page.evaluate(() => phone.comeBack()),
    hears: () => page.evaluate(() => phone.hears()),
  }
}

/** Runs in the page. */
async function enter({ roomId, userId, token, secret }: Entering) {
  const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
  const microphone = await navigator.mediaDevices.getUserMedia({ audio: true })
  const stream = { hasAudio: true, hasVideo: false }
  let playback: RTCPeerConnection | undefined

  /** Sends or plays a stream of the media server. */
  const connect = async (way: 'whip' | 'whep', owner: string) => {
    const peer = new RTCPeerConnection()
    if (way === 'whip') peer.addTransceiver(microphone.getTracks()[0]!, { direction: 'sendonly' })
    else peer.addTransceiver('audio', { direction: 'recvonly' })
    // Browsers measure only what is played.
    peer.ontrack = ({ track }) =>
      void Object.assign(new Audio(), { srcObject: new MediaStream([track]) }).play()
    await peer.setLocalDescription()
    while (peer.iceGatheringState !== 'complete') await pause(50)
    const answer = await fetch(`/rtc/v1/${way}/?app=live&stream=${roomId}_${owner}&secret=${secret}&eip=`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/sdp' },
      body: peer.localDescription!.sdp,
    })
    await peer.setRemoteDescription({ type: 'answer', sdp: await answer.text() })
    return peer
  }

  const hear = async ({ action, userId: owner }: { action: string; userId?: string }) => {
    if (action === 'streamPublished' && owner && owner !== userId) playback = await connect('whep', owner)
  }

  const join = async () => {
    const link = new WebSocket(`${location.origin.replace('http', 'ws')}/api/ws/meeting`)
    const write = (command: string, headers: string[], body = '') =>
      link.send(`${[command, ...headers, '', body].join('\n')}\0`)
    const send = (path: string, body: object) =>
      write('SEND', [`destination:/app/${path}`], JSON.stringify({ ...body, roomId, userId }))
    await new Promise((resolve) => {
      link.onopen = () => write('CONNECT', ['accept-version:1.2', 'heart-beat:0,0', `Authorization:${token}`])
      link.onmessage = ({ data }) => {
        if (data.startsWith('CONNECTED')) resolve(undefined)
        if (data.startsWith('MESSAGE')) void hear(JSON.parse(data.slice(data.indexOf('\n\n'), -1)))
      }
    })
    write('SUBSCRIBE', ['id:sub-user-queue', 'destination:/user/queue/meeting'])
    write('SUBSCRIBE', [`id:sub-room-${roomId}`, `destination:/topic/room/${roomId}`])
    await pause(200)
    send('room/join', { action: 'joinRoom', nickname: '小红' })
    return { send, link }
  }

  let { send, link } = await join()
  await connect('whip', userId)
  const streamUrl = `webrtc:///live/${roomId}_${userId}`
  send('stream/publish', { action: 'streamPublished', ...stream, streamUrl })
  const phone: OtherMake = {
    cut() {
      playback = undefined
      link.close()
    },
    async comeBack() {
      ;({ send, link } = await join())
      send('stream/update', { action: 'streamUpdate', ...stream })
    },
    async hears() {
      const reports: { audioLevel?: number }[] = playback ? [...(await playback.getStats()).values()] : []
      return reports.some(({ audioLevel = 0 }) => audioLevel > 0)
    },
  }
  Object.assign(globalThis, { phone })
}
