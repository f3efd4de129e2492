import { type ReactNode, type Ref, useState } from 'react'
import { PictureView } from '@/modules/im/views/PictureView'
import styles from './MediaBox.module.css'
import { pictureBox } from './pictureBox'

interface Props {
  addresses: string[]
  /** The picture's own size. It frees the right room in the chat before the picture has loaded. */
  width: number
  height: number
  /** The name by which the full-screen viewer finds this view and grows out of it. */
  heroTag: string
  label: string
  ref?: Ref<HTMLDivElement>
  children?: ReactNode
}

/** The picture of a message, with whatever lies over it. */
export function MediaBox({ addresses, width, height, heroTag, label, ref, children }: Props) {
  const [size] = useState(() => pictureBox({ width, height }))
  return (
    <div ref={ref} className={styles.box} style={size} data-hero={heroTag}>
      <PictureView className={styles.picture} addresses={addresses} label={label} />
      {children}
    </div>
  )
}
