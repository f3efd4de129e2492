import styles from './LiveVideo.module.css'

interface Props {
  stream: MediaStream
  /** As one sees oneself. */
  isMirrored?: boolean
  /** The whole picture, with room beside it where the shapes differ; else it fills its place. */
  isWhole?: boolean
  /** There is something to see. */
  onPicture?: () => void
}

/** Somebody's camera or screen. It is silent: whoever is heard plays by himself. */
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
