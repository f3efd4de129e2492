import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { countdownParts } from '@/core/texts/countdowns'
import { TagLabel } from '@/design/tag/TagLabel'
import { clock } from '@/platform/time/clock'
import styles from './VenueCountdown.module.css'

/** The time until a moment, in ms since 1970, second by second; it stops at nothing. */
export const VenueCountdown = observer(function VenueCountdown(props: { deadline: number }) {
  const { days, hours, minutes, seconds } = countdownParts(props.deadline - clock.now)
  return (
    <span className={styles.countdown} role="timer">
      <span className={styles.days}>{days}天</span>
      {[hours, minutes, seconds].map((value, i) => (
        <Fragment key={i}>
          {i > 0 && <span className={styles.colon}>:</span>}
          <TagLabel background="var(--color-icon)" color="#fff" radius={5} className={styles.box}>
            {value}
          </TagLabel>
        </Fragment>
      ))}
    </span>
  )
})
