import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import { localFiles } from '../../files'
import { type CameraController, MAX_MS } from './CameraController'
import styles from './CameraView.module.css'

interface Props {
  camera: CameraController
  close: (file?: File) => void
}

export const CameraView = observer(function CameraView({ camera, close }: Props) {
  const { phase, stream, taken, facing, isCovered } = camera
  return (
    <div className={styles.camera}>
      {taken ? (
        <Taken file={taken} isSilent={isCovered} />
      ) : (
        <video
          className={styles.picture}
          data-mirrored={facing === 'user' || undefined}
          ref={(view) => {
            if (view && view.srcObject !== stream) view.srcObject = stream
          }}
          autoPlay
          muted
          playsInline
        />
      )}
      {phase === 'failed' && <p className={styles.failed}>无法打开相机</p>}
      <div className={styles.bar}>
        {taken ? (
          <>
            <button type="button" onClick={() => camera.start()}>
              重拍
            </button>
            <button type="button" onClick={() => close(taken)}>
              使用
            </button>
          </>
        ) : (
          <>
            <button type="button" onClick={() => close()}>
              取消
            </button>
            <button
              type="button"
              aria-label="拍摄"
              className={styles.shutter}
              data-recording={phase === 'recording' || undefined}
              style={{ '--limit': `${MAX_MS}ms` } as CSSProperties}
              disabled={phase === 'starting' || phase === 'failed'}
              onPointerDown={(event) => {
                event.currentTarget.setPointerCapture(event.pointerId)
                camera.press()
              }}
              onPointerUp={() => camera.release()}
              onPointerCancel={() => camera.release()}
              onContextMenu={(event) => event.preventDefault()}
            >
              <svg viewBox="0 0 80 80" aria-hidden="true">
                <circle cx="40" cy="40" r="37" pathLength="1" />
              </svg>
            </button>
            <button type="button" disabled={phase === 'recording'} onClick={() => camera.turn()}>
              翻转
            </button>
          </>
        )}
      </div>
    </div>
  )
})

function Taken({ file, isSilent }: { file: File; isSilent: boolean }) {
  const address = localFiles.pathOf(file)
  return file.type.startsWith('video/') ? (
    <video className={styles.picture} src={address} muted={isSilent} autoPlay loop playsInline />
  ) : (
    <img className={styles.picture} src={address} alt="" />
  )
}
