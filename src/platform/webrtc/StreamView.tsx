import styles from './StreamView.module.css'

interface Props {
  stream: MediaStream
  /** As one sees oneself. */
  isMirrored?: boolean
  className?: string
}

/** A stream's picture without its sound. It fills its place and is cut where it doesn't fit. */
export const StreamView = ({ stream, isMirrored, className }: Props) => (
  <video
    className={className ? `${styles.view} ${className}` : styles.view}
    data-mirrored={isMirrored || undefined}
    ref={(view) => {
      if (view && view.srcObject !== stream) view.srcObject = stream
    }}
    autoPlay
    muted
    playsInline
  />
)
