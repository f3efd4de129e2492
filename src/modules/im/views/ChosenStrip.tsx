import { type RefObject, useLayoutEffect, useRef } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Radio } from '@/design/form/Radio'
import styles from './ChosenStrip.module.css'

interface Props {
  chosen: { key: string; nickname: string; faceURL: string; isGroup?: boolean }[]
  /** What scrolls under it. */
  list: RefObject<HTMLElement | null>
  onRemove: (at: number) => void
}

/** Who has been chosen so far. A tap on a face takes it back. */
export function ChosenStrip({ chosen, list, onRemove }: Props) {
  const strip = useRef<HTMLDivElement>(null)
  // The rows stay under the finger while the strip comes and goes above them.
  useLayoutEffect(() => {
    const { offsetHeight } = strip.current!
    list.current!.scrollBy(0, offsetHeight)
    return () => list.current?.scrollBy(0, -offsetHeight)
  }, [list])
  return (
    <div ref={strip} className={styles.chosen} data-scroll-x>
      {chosen.map(({ key, nickname, faceURL, isGroup }, at) => (
        <div key={key} ref={reveal} className={styles.face}>
          <AvatarView
            url={faceURL}
            nickname={nickname}
            isGroup={isGroup}
            size={42}
            onPress={() => onRemove(at)}
          />
          <Radio selected size={14} />
        </div>
      ))}
    </div>
  )
}

const reveal = (face: HTMLElement | null) =>
  face?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'nearest' })
