import styles from './Switch.module.css'

interface Props {
  on: boolean
  /** Gets the opposite of `on`. The switch moves only when the owner sets `on`. */
  onChange: (on: boolean) => void
  /** What it switches, for those who don't see it. */
  label: string
  /** The knob's colour while the switch is off. */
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
