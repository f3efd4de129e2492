import { observer } from 'mobx-react-lite'
import type { PointsMovement } from '@/api/records/user/PointsMovement'
import { plainPoints } from '@/core/prices/amounts'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { TabStrip } from '@/design/tabs/TabStrip'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PointsController } from './PointsController'
import styles from './PointsPage.module.css'
import background from './pictures/integral_bg.svg'
import leading from './pictures/integral_detail_leading.svg'
import icon from './pictures/integral_icon.svg'

const BACKGROUND = `url("${background}") top / 100% auto no-repeat #232124`

const PointsPage = observer(function PointsPage() {
  const points = useController(PointsController)
  const { integral = 0, totalIntegral = 0, totalExpendIntegral = 0 } = points.member ?? {}
  return (
    <PageFrame
      appBar={<AppBar title="灵气明细" className={styles.bar} />}
      background={BACKGROUND}
      padding={0}
    >
      <header className={styles.head}>
        <h2>灵气值</h2>
        <strong>
          <img src={icon} className={styles.icon} alt="" /> {plainPoints(integral)}
        </strong>
        <div className={styles.sums}>
          <p>
            总获取灵气
            <b>{plainPoints(totalIntegral)}</b>
          </p>
          <p>
            总支出灵气
            <b>{plainPoints(totalExpendIntegral)}</b>
          </p>
        </div>
      </header>
      <TabStrip
        tabs={points.labels}
        index={points.tab}
        onTap={(tab) => points.changeTab(tab)}
        className={styles.tabs}
      >
        {(label) => label}
      </TabStrip>
      <div className={styles.records}>
        <LoadedView of={points.records} waiting={<p role="status" aria-label="加载中" />}>
          {(records) =>
            records.length > 0 ? (
              <LongList items={records}>{(record, i) => <PointsRecord key={i} of={record} />}</LongList>
            ) : (
              <p className={styles.none}>暂无数据</p>
            )
          }
        </LoadedView>
      </div>
    </PageFrame>
  )
})

function PointsRecord({ of: record }: { of: PointsMovement }) {
  const isGain = record.changeDirection === 'ADD'
  return (
    <article className={styles.record} data-gain={isGain ? '' : undefined}>
      <img src={leading} className={styles.leading} alt="" />
      <div className={styles.text}>
        <h2>{record.detailName || '灵气'}</h2>
        <p>
          {record.createTime || '2020-01-01 00:00:00'}
          <span>{isGain ? '获取' : '消耗'}灵气</span>
        </p>
      </div>
      <strong>
        {isGain ? '+' : '-'}
        {plainPoints(record.integralValue)}
      </strong>
    </article>
  )
}

export default definePage({ bind: () => lazyPut(PointsController), view: PointsPage })
