import type { Page } from 'playwright-core'

/** The microphones and cameras that the phone has opened since `watchDevices`. */
declare const opened: MediaStreamTrack[]

/** Records what the phone opens. From then on it can use only one camera at a time, like many phones. */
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
