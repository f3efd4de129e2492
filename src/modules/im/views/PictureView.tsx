import { ImageOff } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './PictureView.module.css'

interface Props {
  /** Where it may be found, the best place first; empty ones don't count. */
  addresses: string[]
  label: string
  /** Stands there until the picture has come, and when it can't be had. */
  waiting?: ReactNode
  broken?: ReactNode
  className?: string
}

const wheel = <span className={styles.wheel} />
const sign = <Icon of={ImageOff} size={28} weight={1.5} />

/** A picture that fills its box, which has its size from the start. */
export function PictureView({ addresses, label, waiting = wheel, broken = sign, className = '' }: Props) {
  const [failed, setFailed] = useState<string[]>([])
  // One that is there stays until the next has come: a sent picture gets another address.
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
