import styles from './ChipRow.module.css'

export interface Choice<Value> {
  label: string
  value: Value
}

interface Props<Value> {
  choices: readonly Choice<Value>[]
  chosen: Value
  /** Also for a tap on the chosen one. */
  onTap: (value: Value) => void
}

/** Choices side by side, one of them chosen; the row scrolls if it must. */
export const ChipRow = <Value,>({ choices, chosen, onTap }: Props<Value>) => (
  <div className={styles.row} data-scroll-x="">
    {choices.map(({ label, value }, at) => (
      <button key={at} type="button" aria-pressed={value === chosen} onClick={() => onTap(value)}>
        {label}
      </button>
    ))}
  </div>
)
