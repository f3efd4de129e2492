import styles from './Switch.module.css'

interface Props {
  on: boolean
  /** Gets the opposite of `on`. The switch moves only when the owner sets `on`. */
  onChange: (on: boolean) => void
  /** What it switches, for those who don't see it. */
  label: string
}

export function Switch({ on, onChange, label }: Props) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={on}
      aria-label={label}
      className={styles.switch}
      onClick={() => onChange(!on)}
    />
  )
}
