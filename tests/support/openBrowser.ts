import { type Browser, chromium } from 'playwright-core'
import { findChromium } from '../../scripts/findChromium.mjs'
import { cameraFilm } from './cameraFilm'

/**
 * Opens Chromium with a test microphone and a test camera, which need no permission. If there is none on the PATH,
 * playwright uses its own.
 */
export function openBrowser(executablePath = findChromium()): Promise<Browser> {
  return chromium.launch({
    executablePath,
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
