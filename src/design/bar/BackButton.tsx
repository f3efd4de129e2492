import { ChevronLeft } from 'lucide-react'
import { nav, OpenPage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { Icon } from '../icon/Icon'
import styles from './BackButton.module.css'

interface Props {
  /** False hides the button on the bottom page, which can't be left. */
  always?: boolean
  /** Runs instead of what the phone's back key does. */
  onPress?: () => void
}

export function BackButton({ always = true, onPress = () => nav.userBack() }: Props) {
  const page = useController(OpenPage)
  if (!always && nav.stack[0] === page) return null
  return (
    <button type="button" className={styles.back} aria-label="返回" onClick={onPress}>
      <Icon of={ChevronLeft} size={24} />
    </button>
  )
}
