/*
 * Opens a sheet with a list of reasons, of which one can be ticked, and answers the ticked item on
 * confirmation. Ticking a row changes nothing outside the sheet; the promise settles when the
 * sheet closes, with undefined if the cross closed it.
 */
import { X } from 'lucide-react'
import { useState } from 'react'
import { nav } from '@/platform/navigation'
import { GradientButton } from '../button/GradientButton'
import { Radio } from '../form/Radio'
import { Icon } from '../icon/Icon'
import { toast } from '../overlay/feedback'
import styles from './ReasonSheet.module.css'

interface Options<T> {
  title: string
  subtitle: string
  items: readonly T[]
  current?: T
  confirmText: string
  /** Toasted when nothing is ticked. */
  nothingText: string
}

/** Lets a person choose one of a list of reasons. */
export const ReasonSheet = {
  /** Answers the chosen item, undefined when the sheet was left without a choice. */
  show<T extends { desc: string }>(options: Options<T>): Promise<T | undefined> {
    return nav.show<T>((close) => <Sheet {...options} onClose={close} />, {
      kind: 'sheet',
      dismissible: true,
    })
  },
}

function Sheet<T extends { desc: string }>(props: Options<T> & { onClose: (item?: T) => void }) {
  const { title, subtitle, items, current, confirmText, nothingText, onClose } = props
  // Holds an index, with -1 for none. indexOf compares objects by identity, so current must be the
  // very object in items: an equal copy gives -1 and no row starts ticked.
  const [ticked, setTicked] = useState(() => (current === undefined ? -1 : items.indexOf(current)))
  // The row and its radio both tick, and Radio stops its click from reaching the row. With -1
  // ticked, items[-1] is undefined, so confirming toasts nothingText and the sheet stays open.
  return (
    <div className={styles.sheet}>
      <h2>{title}</h2>
      <p>{subtitle}</p>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => onClose()}>
        <Icon of={X} size={16} />
      </button>
      <ul className={styles.list}>
        {items.map((item, i) => (
          <li key={i} onClick={() => setTicked(i)}>
            <span>{item.desc}</span>
            <Radio size={18} selected={i === ticked} label={item.desc} onPress={() => setTicked(i)} />
          </li>
        ))}
      </ul>
      <GradientButton
        className={styles.confirm}
        onPress={() => (items[ticked] ? onClose(items[ticked]) : toast(nothingText))}
      >
        {confirmText}
      </GradientButton>
    </div>
  )
}
