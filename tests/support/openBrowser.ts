import { type Browser, chromium } from 'playwright-core'
import { findChromium } from '../../scripts/findChromium.mjs'
import { cameraFilm } from './cameraFilm'

/** Chromium with a microphone and a camera that nobody has to allow or to plug in. */
export function openBrowser(): Promise<Browser> {
  return chromium.launch({
    // Without one on the PATH playwright takes its own.
    executablePath: findChromium(),
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      // Machines without a network have no other address for calls.
      '--allow-loopback-in-peer-connection',
      `--use-file-for-fake-video-capture=${cameraFilm}`,
    ],
    // Root can't set up Chromium's sandbox.
    chromiumSandbox: process.getuid?.() !== 0,
  })
}
