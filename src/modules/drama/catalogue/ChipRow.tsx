import styles from './ChipRow.module.css'

export interface Choice<Value> {
  label: string
  value: Value
}

interface Props<Value> {
  choices: readonly Choice<Value>[]
  chosen: Value
  /** Runs for each tap, also on the chosen value. */
  onTap: (value: Value) => void
}

/** A row of choices, one of them chosen. It scrolls if it is longer than the screen. */
export const ChipRow = <Value,>({ choices, chosen, onTap }: Props<Value>) => (
  <div className={styles.row} data-scroll-x="">
    {choices.map(({ label, value }, at) => (
      <button key={at} type="button" aria-pressed={value === chosen} onClick={() => onTap(value)}>
        {label}
      </button>
    ))}
  </div>
)
