import styles from './FadingCircle.module.css'

/** A ring of twelve dots that light up in turn. */
export function FadingCircle() {
  return (
    <svg className={styles.ring} viewBox="-50 -50 100 100" aria-hidden="true">
      {Array.from({ length: 12 }, (_, i) => (
        <circle
          key={i}
          r="7.5"
          cy="-42.5"
          transform={`rotate(${i * 30})`}
          style={{ animationDelay: `${i * 100 - 1200}ms` }}
        />
      ))}
    </svg>
  )
}
