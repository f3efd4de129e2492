import { ImageOff } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './NetworkPicture.module.css'

interface Props {
  /** The picture's address. Without one the view looks like a picture that failed to load. */
  src: string | undefined
  /**
   * Loads the picture at once instead of when it comes into view. For lists that draw only the rows near the screen.
   */
  eager?: boolean
  /** A ring turns while it loads. */
  ring?: boolean
  /** Shows instead of a picture that fails to load. */
  instead?: ReactNode
  /** The style that sets the picture's size. */
  className?: string
}

/** A picture that loads faster than this was in the browser's cache and shows at once; slower ones fade in. */
const NOTICEABLE_MS = 80

/** A picture from the network that fills its box and loads when it comes into view. */
export function NetworkPicture({ src, eager, ring, instead, className }: Props) {
  const [start] = useState(() => performance.now())
  const [settled, settle] = useState<{ src: string; state: 'shown' | 'failed'; isLate?: boolean }>()
  const state = src ? (settled?.src === src ? settled.state : 'loading') : 'failed'
  return (
    <span
      className={className ? `${styles.picture} ${className}` : styles.picture}
      data-state={state}
      data-ring={ring ? '' : undefined}
      data-first={src && !settled ? '' : undefined}
      data-late={settled?.isLate ? '' : undefined}
    >
      {src && state !== 'failed' ? (
        <img
          src={src}
          alt=""
          loading={eager ? 'eager' : 'lazy'}
          decoding="async"
          onLoad={() =>
            settle({ src, state: 'shown', isLate: !settled && performance.now() - start > NOTICEABLE_MS })
          }
          onError={() => settle({ src, state: 'failed' })}
        />
      ) : (
        (instead ?? <Icon of={ImageOff} size={22} weight={1.4} />)
      )}
    </span>
  )
}
