import { type Browser, chromium } from 'playwright-core'
import { findChromium } from '../../scripts/findChromium.mjs'
import { cameraFilm } from './cameraFilm'

/** Opens Chromium with a test microphone and a test camera, which need no permission. */
export function openBrowser(): Promise<Browser> {
  return chromium.launch({
    // If there is no Chromium on the PATH, playwright uses its own.
    executablePath: findChromium(),
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      // On a machine without a network, calls can only use this address.
      '--allow-loopback-in-peer-connection',
      `--use-file-for-fake-video-capture=${cameraFilm}`,
      // Some older versions wait for ever for a graphics card that isn't there.
      '--disable-gpu',
    ],
    // Chromium's sandbox doesn't work for the user root.
    chromiumSandbox: process.getuid?.() !== 0,
  })
}
