import { ImageOff } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './PictureView.module.css'

interface Props {
  /** The addresses to try, the best one first. Empty ones are left out. */
  addresses: string[]
  label: string
  /** `waiting` is shown until the picture has loaded, `broken` if no address works. */
  waiting?: ReactNode
  broken?: ReactNode
  className?: string
}

const wheel = <span className={styles.wheel} />
const sign = <Icon of={ImageOff} size={28} weight={1.5} />

/** A picture that fills its box. The box has its size before the picture has loaded. */
export function PictureView({ addresses, label, waiting = wheel, broken = sign, className = '' }: Props) {
  const [failed, setFailed] = useState<string[]>([])
  // When the address changes, as after sending a picture, the old picture stays until the new one has loaded.
  const [isShown, setIsShown] = useState(false)
  const address = addresses.find((one) => one && !failed.includes(one))
  return (
    <div className={`${styles.box} ${className}`}>
      {!address && broken}
      {address && !isShown && waiting}
      {address && (
        <img
          src={address}
          alt={label}
          decoding="async"
          onLoad={() => setIsShown(true)}
          onError={() => setFailed([...failed, address])}
        />
      )}
    </div>
  )
}
