import { ChevronLeft } from 'lucide-react'
import { nav, StackEntry } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { Icon } from '../icon/Icon'
import styles from './BackButton.module.css'

/** Does what the phone's back key does. On the bottom page it shows only when it is wanted `always`. */
export function BackButton({ always = true }: { always?: boolean }) {
  const page = useController(StackEntry)
  if (!always && nav.stack[0] === page) return null
  return (
    <button type="button" className={styles.back} aria-label="返回" onClick={() => nav.userBack()}>
      <Icon of={ChevronLeft} size={24} />
    </button>
  )
}
