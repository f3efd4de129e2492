/*
 * Draws a row of marks joined by lines above a list of their labels. The marks are hidden from
 * screen readers, which get the list and its aria-current instead.
 */
import { Fragment } from 'react'
import styles from './ProgressSteps.module.css'

/** Steps up to `current` are reached; -1 reaches none. */
export function ProgressSteps({ steps, current }: { steps: readonly string[]; current: number }) {
  // A line shares the state of the mark after it: with three steps and current 1, the first line
  // is reached and the second isn't. The texts serve as keys, so they must differ.
  return (
    <div className={styles.steps} data-inset={steps.length === 3}>
      <div className={styles.marks} aria-hidden="true">
        {steps.map((step, i) => (
          <Fragment key={step}>
            {i > 0 && <i className={styles.line} data-reached={i <= current} />}
            <i className={styles.mark} data-reached={i <= current} />
          </Fragment>
        ))}
      </div>
      <ol className={styles.labels}>
        {steps.map((step, i) => (
          <li key={step} data-reached={i <= current} aria-current={i === current ? 'step' : undefined}>
            {step}
          </li>
        ))}
      </ol>
    </div>
  )
}
