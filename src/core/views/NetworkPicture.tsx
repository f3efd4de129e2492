import { ImageOff } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './NetworkPicture.module.css'

interface Props {
  /** Its address; without one it looks like a picture that fails to load. */
  src: string | undefined
  /** Loads at once instead of when it comes into view, in a list that draws only what is near. */
  eager?: boolean
  /** A ring turns while it loads. */
  ring?: boolean
  /** Stands in for a picture that fails to load. */
  instead?: ReactNode
  /** Gives it its size. */
  className?: string
}

/** What the browser still has at hand shows at once; only pictures that one has waited for fade in. */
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
