import styles from './RankBadge.module.css'

/** A place in a ranking, from 1; gold, silver, bronze and one colour for all others. */
export function RankBadge({ rank, className }: { rank: number; className?: string }) {
  return (
    <span
      className={className ? `${styles.badge} ${className}` : styles.badge}
      data-rank={Math.min(rank, 4)}
      role="img"
      aria-label={`第${rank}名`}
    >
      <svg viewBox="0 0 22 22" aria-hidden="true">
        <path d="M2 2a2 2 0 012-2h14a2 2 0 012 2v17.500a1 1 0 01-1.500.900L11 16.500l-7.500 3.900a1 1 0 01-1.500-.900z" />
      </svg>
      <b>{rank}</b>
    </span>
  )
}
