import styles from './Switch.module.css'

interface Props {
  on: boolean
  /** Gets the opposite of `on`; the switch moves once it is handed back. */
  onChange: (on: boolean) => void
  /** What it switches, for those who don't see it. */
  label: string
  /** Of the knob while off. */
  offKnob?: string
}

export function Switch({ on, onChange, label, offKnob = '#fff' }: Props) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={on}
      aria-label={label}
      className={styles.switch}
      style={{ '--off-knob': offKnob }}
      onClick={() => onChange(!on)}
    />
  )
}
