import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { TagLabel } from '@/design/tag/TagLabel'
import { clock } from '@/platform/time/clock'
import { lengthText } from '@/platform/time/lengthText'
import styles from './VenueCountdown.module.css'

/** Counts down the seconds until `deadline` (in ms since 1970) and stops at zero. */
export const VenueCountdown = observer(function VenueCountdown(props: { deadline: number }) {
  const [days, ...rest] = lengthText((props.deadline - clock.now) / 1000, 'd:hh:mm:ss').split(':')
  return (
    <span className={styles.countdown} role="timer">
      <span className={styles.days}>{days}天</span>
      {rest.map((value, i) => (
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
