import { ImageOff } from 'lucide-react'
import { useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { MediaSource } from './MediaSource'
import styles from './PicturePage.module.css'

interface Props {
  source: MediaSource
  /** The picture's width divided by its height, if the small picture tells it already. */
  knownAspect?: number
}

/** A picture, as large as the page allows. The small one stands in until the full one is there. */
export function PicturePage({ source, knownAspect }: Props) {
  const [aspect, setAspect] = useState(knownAspect)
  const [tried, setTried] = useState(0)
  const [isShown, setIsShown] = useState(false)
  const { file, url, thumbnail } = source
  const address = [file, url || thumbnail].filter(Boolean)[tried]
  const measure = ({ naturalWidth, naturalHeight }: HTMLImageElement) => {
    if (naturalHeight) setAspect(naturalWidth / naturalHeight)
  }

  if (!address) {
    return (
      <div className={styles.page}>
        <Icon of={ImageOff} size={60} weight={1} className={styles.broken} />
      </div>
    )
  }
  return (
    <div className={styles.page}>
      <div className={styles.frame} data-part="frame" style={{ '--aspect': aspect ?? 1 }}>
        {!isShown && thumbnail && (
          <img src={thumbnail} alt="" onLoad={({ currentTarget }) => measure(currentTarget)} />
        )}
        <img
          key={address}
          src={address}
          alt=""
          onLoad={async ({ currentTarget }) => {
            measure(currentTarget)
            // The small picture goes only once this one can be drawn at once.
            await currentTarget.decode().catch(() => {})
            setIsShown(true)
          }}
          onError={() => setTried(tried + 1)}
        />
      </div>
      {!isShown && <ActivityIndicator size={30} className={styles.waiting} />}
    </div>
  )
}
