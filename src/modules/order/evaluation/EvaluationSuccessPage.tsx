import { useState } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'
import { OutcomeView } from '../views/OutcomeView'
import styles from './EvaluationSuccessPage.module.css'

/** Thanks the buyer for the evaluation. */
function EvaluationSuccessPage() {
  const [time] = useState(() => formatTime(serverTime.now, 'yyyy-MM-dd HH:mm:ss'))
  return (
    <PageFrame title="" padding={[0, 15, 20, 15]}>
      <OutcomeView picture="success" title="评价成功" hint={time} />
      <GradientButton className={styles.done} onPress={() => nav.back()}>
        完成
      </GradientButton>
    </PageFrame>
  )
}

export default definePage<'/evaluation/success'>({ view: EvaluationSuccessPage })
