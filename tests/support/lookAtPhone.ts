import type { Page } from 'playwright-core'

/** What the page has opened for a room or for a recording, and all sounds that it has ever played. */
declare const opened: { track: MediaStreamTrack; isForRoom: boolean }[]
declare const sounds: Set<HTMLMediaElement>

/** What somebody is doing with their phone, as its screen shows it. */
export type Use = 'idle' | 'rings' | 'calls' | 'talks' | 'meets'

/** Makes the phone's pages remember what they open and play, from the next load on. */
export const watchPhone = (page: Page) =>
  page.addInitScript(() => {
    const tracks: typeof opened = []
    const played = new Set<HTMLMediaElement>()
    const { mediaDevices } = navigator
    const ask = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await ask(wanted)
      // What people in a room say to each other has no echo. A recording is as the microphone hears it.
      const isForRoom = (wanted?.audio as MediaTrackConstraints | undefined)?.echoCancellation === true
      tracks.push(...stream.getTracks().map((track) => ({ track, isForRoom })))
      return stream
    }
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      played.add(this)
      return play.call(this)
    }
    Object.assign(globalThis, { opened: tracks, sounds: played })
  })

/** What the phone's user sees, and what the phone really does. */
export const lookAtPhone = (page: Page) =>
  page.evaluate(() => {
    const seen = (selector: string) =>
      [...document.querySelectorAll(selector)].filter(
        (one) => !one.closest('[inert], [data-phase="leaving"]'),
      )
    const buttons = new Map(seen('button').map((one) => [one.ariaLabel ?? one.textContent, one]))
    const card = buttons.get('回到会议')
    const isInRoom =
      card || document.querySelector('[data-route="/meeting/room"]:not([data-phase="leaving"])')
    let use: Use = isInRoom ? 'meets' : 'idle'
    if (buttons.has('挂断')) use = 'talks'
    if (seen('[data-waiting]').length) use = 'calls'
    if (buttons.has('接听') || buttons.has('接听中...')) use = 'rings'

    // The small card shows whoever speaks, and beside them the user's own microphone if it is open.
    const isOwnCard = card?.textContent?.includes('我') && card.querySelector('.lucide-mic')
    const microphone = {
      idle: false,
      rings: false,
      calls: true,
      talks: buttons.get('静音')?.ariaPressed === 'false',
      meets: card
        ? Boolean(isOwnCard || card.querySelector('[aria-label="麦克风已打开"]'))
        : document.querySelector('[aria-label="关闭语音"]') !== null,
    }
    const live = opened.filter(({ track }) => track.readyState === 'live')
    const audible = live.filter(({ track }) => track.kind === 'audio' && track.enabled)
    return {
      use,
      isSmall: card !== undefined,
      isCovered: seen('[role="dialog"]').length > 0,
      isFullScreen: document.fullscreenElement !== null,
      seesMicrophone: microphone[use],
      isHeard: audible.some(({ isForRoom }) => isForRoom),
      isRecording: audible.some(({ isForRoom }) => !isForRoom),
      devices: live.map(({ track }) => track.kind),
      /** Films, voices and notices, but neither other people in a room nor the ring of a call. */
      sounds: [...sounds]
        .filter(({ paused, muted, srcObject }) => !paused && !muted && !srcObject)
        .map(({ currentSrc }) => currentSrc.split('/').at(-1)!)
        .filter((name) => !name.startsWith('live_ring')),
    }
  })
export type Look = Awaited<ReturnType<typeof lookAtPhone>>
