/*
 * Shows the camera's picture, with controls or a message about the reader of codes over it. The
 * page and its controls look up the same controller, draw from its observable state and call it
 * when a button is pressed. The controller starts and stops the camera by what is in view, so
 * mounting these components starts nothing; only the retry button asks for a new start.
 */
import { CircleAlert, Download, Flashlight, Images, QrCode } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import type { CodeCamera } from '@/platform/scanner'
import { ScannerController } from './ScannerController'
import styles from './ScannerPage.module.css'

const ScannerPage = observer(function ScannerPage() {
  const scanner = useController(ScannerController)
  // `status` and `fault` are independent. A fault such as 'NotReadableError' with an empty status
  // shows the error, a retry button and the controls, so a picture can still be chosen. For
  // 'NotAllowedError' `isRefused` is true and no error is drawn, as the controller opens a dialog.
  // A stopped camera has no fault, so its last picture stays.
  const { camera, status, fault, isRefused } = scanner
  return (
    <div className={styles.page}>
      <div className={styles.view}>
        {camera && !fault && <LivePicture camera={camera} />}
        {fault && !isRefused && (
          <div className={styles.fault}>
            <Icon of={CircleAlert} size={48} />
            <p>扫描器出错: {fault}</p>
            <button type="button" onClick={() => scanner.start()}>
              重试
            </button>
          </div>
        )}
        {status ? (
          <div className={styles.status} role="status">
            <Icon of={Download} size={48} />
            <p>{status}</p>
            <ActivityIndicator />
          </div>
        ) : (
          <Controls />
        )}
      </div>
      <AppBar title="" className={styles.bar} />
      <footer>扫一扫</footer>
    </div>
  )
})

/**
 * Reads `isLit` itself, so switching the light draws the controls again but not the page around
 * them. Without a camera `hasLight` is undefined, which disables the light button just as a camera
 * without a light does.
 */
const Controls = observer(function Controls() {
  const scanner = useController(ScannerController)
  return (
    <>
      <button
        type="button"
        className={styles.light}
        aria-pressed={scanner.isLit}
        disabled={!scanner.camera?.hasLight}
        onClick={() => scanner.toggleLight()}
      >
        <Icon of={Flashlight} size={40} filled={scanner.isLit} />
        触摸照亮
      </button>
      <div className={styles.ways}>
        <button type="button" onClick={() => scanner.showOwnCode()}>
          <span>
            <Icon of={QrCode} />
          </span>
          我的二维码
        </button>
        <button type="button" onClick={() => scanner.choosePicture()}>
          <span>
            <Icon of={Images} />
          </span>
          相册
        </button>
      </div>
    </>
  )
})

/**
 * Puts the camera's own video element into the page, a child that React doesn't manage. When
 * another camera arrives, React calls the old function with null, which `?.` skips, and then the
 * new one with the host, where `replaceChildren` swaps the videos.
 */
function LivePicture({ camera }: { camera: CodeCamera }) {
  // The same function for every drawing. With a new one React would remove the video from the page and put it back.
  const attach = useCallback((host: HTMLDivElement | null) => host?.replaceChildren(camera.video), [camera])
  return <div ref={attach} className={styles.picture} />
}

export default definePage<'/scan'>({
  // If the source is 'qr_code', the user's own code opened this page, and `showOwnCode` goes back
  // to it by closing the scanner.
  bind: (source) => lazyPut(ScannerController, () => new ScannerController(source)),
  view: ScannerPage,
})
