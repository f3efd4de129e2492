/*
 * Shows a sheet with one button for each entry of a fixed list, in that order, and answers the
 * number of the button pressed.
 */
import { nav } from '@/platform/navigation'
import styles from './ChoiceSheet.module.css'

/** 0 stands for no choice. */
type Gender = 0 | 1 | 2

const GENDERS = [
  { value: 1, text: '男' },
  { value: 2, text: '女' },
  { value: 0, text: '取消' },
] as const

/** 1 for a man, 2 for a woman, 0 without a choice. */
export async function chooseGender(): Promise<Gender> {
  const chosen = await nav.show<Gender>(
    (close) => (
      <div className={styles.sheet}>
        {GENDERS.map(({ value, text }) => (
          <button key={value} type="button" data-value={value} onClick={() => close(value)}>
            {text}
          </button>
        ))}
      </div>
    ),
    { kind: 'sheet', dismissible: true },
  )
  // Dismissing the sheet gives undefined, which becomes 0, the same answer as 取消.
  return chosen ?? 0
}
