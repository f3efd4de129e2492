import { type RefObject, useLayoutEffect, useRef } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Radio } from '@/design/form/Radio'
import styles from './ChosenStrip.module.css'

interface Props {
  chosen: { key: string; nickname: string; faceURL: string; isGroup?: boolean }[]
  /** The list below the strip. */
  list: RefObject<HTMLElement | null>
  onRemove: (at: number) => void
}

/** The faces of the chosen people. A tap on a face removes it from the choice. */
export function ChosenStrip({ chosen, list, onRemove }: Props) {
  const strip = useRef<HTMLDivElement>(null)
  // The strip moves the rows below it when it comes and goes. Scrolling keeps them under the finger.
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
