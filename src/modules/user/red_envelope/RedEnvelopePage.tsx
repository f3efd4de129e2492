/*
 * Draws a page with two identical red envelope cards, without loading anything or reacting to
 * presses.
 */
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import styles from './RedEnvelopePage.module.css'

/** A preview of red envelopes, with fixed content: the server has none yet. */
const RedEnvelopePage = () => (
  <PageFrame title="红包" padding={[5, 15, 20, 15]}>
    <RedEnvelope />
    <RedEnvelope />
  </PageFrame>
)

/**
 * Takes no props, so amount, condition and date are the same in each use. The stamp is a plain
 * `span` without a handler.
 */
const RedEnvelope = () => (
  <article className={styles.card}>
    <div className={styles.worth}>
      <p>
        ¥<b>99</b>
      </p>
      <p>满¥2000使用</p>
    </div>
    <div className={styles.texts}>
      <h2>新消费红包</h2>
      <p>指定商品使用</p>
      <small>2025-09-12 23:59:59到</small>
    </div>
    <span className={styles.stamp}>去使用</span>
  </article>
)

/**
 * There is no `bind`, as the view looks up no controller.
 */
export default definePage({ view: RedEnvelopePage })
