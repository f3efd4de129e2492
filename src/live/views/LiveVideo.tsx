import styles from './LiveVideo.module.css'

interface Props {
  stream: MediaStream
  /** Shows the picture as in a mirror, for the user's own camera. */
  isMirrored?: boolean
  /** Shows the whole picture, with empty room beside it if the shapes differ. Otherwise the picture is cut to fit. */
  isWhole?: boolean
  /** Runs when the picture can be seen. */
  onPicture?: () => void
}

/** The picture of somebody's camera or screen. It is muted because `RemoteUser` plays the sound. */
export const LiveVideo = ({ stream, isMirrored, isWhole, onPicture }: Props) => (
  <video
    ref={(view) => {
      if (view && view.srcObject !== stream) view.srcObject = stream
    }}
    className={styles.video}
    data-mirrored={isMirrored ? '' : undefined}
    data-whole={isWhole ? '' : undefined}
    muted
    playsInline
    autoPlay
    onLoadedData={onPicture}
  />
)
