import type { Page } from 'playwright-core'

/** What the phone has opened of its microphones and cameras since `watchDevices`. */
declare const opened: MediaStreamTrack[]

/** From now on the phone opens one camera at a time, as many do. */
export const watchDevices = (page: Page) =>
  page.evaluate(() => {
    const tracks: MediaStreamTrack[] = []
    const devices = navigator.mediaDevices
    const ask = devices.getUserMedia.bind(devices)
    devices.getUserMedia = async (wanted) => {
      if (wanted?.video && tracks.some(({ kind, readyState }) => kind === 'video' && readyState === 'live'))
        throw new DOMException('Another application has the camera', 'NotReadableError')
      const stream = await ask(wanted)
      tracks.push(...stream.getTracks())
      return stream
    }
    Object.assign(globalThis, { opened: tracks })
  })

export const runningDevices = (page: Page) =>
  page.evaluate(() => opened.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind))
