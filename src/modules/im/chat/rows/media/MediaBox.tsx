import { type ReactNode, type Ref, useState } from 'react'
import { PictureView } from '@/modules/im/views/PictureView'
import styles from './MediaBox.module.css'
import { pictureBox } from './pictureBox'

interface Props {
  addresses: string[]
  /** The picture's own size: its place in the chat is free before it is here. */
  width: number
  height: number
  /** By this name the full-screen viewer finds where it grows from. */
  heroTag: string
  label: string
  ref?: Ref<HTMLDivElement>
  children?: ReactNode
}

/** A message's picture, with what lies over it. */
export function MediaBox({ addresses, width, height, heroTag, label, ref, children }: Props) {
  const [size] = useState(() => pictureBox({ width, height }))
  return (
    <div ref={ref} className={styles.box} style={size} data-hero={heroTag}>
      <PictureView className={styles.picture} addresses={addresses} label={label} />
      {children}
    </div>
  )
}
