import { observer } from 'mobx-react-lite'
import { TagLabel } from '@/design/tag/TagLabel'
import type { ChatTargets } from './ChatTargets'
import styles from './DoneLabel.module.css'

interface Props {
  targets: ChatTargets
  background: string
  text: string
  onPress: () => void
}

/** The button that leads on from a page of `ChatTargets`. If nobody is chosen, it is pale and asks for a choice. */
export const DoneLabel = observer(function DoneLabel({ targets, background, text, onPress }: Props) {
  return (
    <TagLabel
      background={background}
      color="#fff"
      className={`${styles.label} ${targets.checkedList.length ? '' : styles.faded}`}
      onPress={onPress}
    >
      {text}
    </TagLabel>
  )
})
