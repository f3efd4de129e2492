import { ChartPie, Infinity as InfinityGlyph } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { AgentQuota } from '@/api/records/agent/AgentQuota'
import { fixedAmount } from '@/core/prices/amounts'
import { LoadedView } from '@/core/views/LoadedView'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { Divider } from '@/design/text/Divider'
import { nav } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import { AgentIndexController } from '../home/AgentIndexController'
import styles from './AgentQuotaSheet.module.css'
import { tokenText } from './tokenText'
import { usageOf } from './usageOf'

/** How much of the agent the user may use this month, and how much of it is used. */
export const AgentQuotaSheet = {
  show() {
    void find(AgentIndexController).loadQuota()
    void nav.show(() => <Sheet />, { kind: 'sheet' })
  },
}

const Sheet = observer(function Sheet() {
  const home = useController(AgentIndexController)
  const waiting = <ActivityIndicator size={28} className={styles.waiting} />
  return (
    <SheetFrame
      handle
      title={
        <span className={styles.title}>
          <Icon of={ChartPie} size={18} />
          用量配额
        </span>
      }
      action={
        <button type="button" onClick={() => home.loadQuota()}>
          <span className={styles.refresh}>刷新</span>
        </button>
      }
    >
      <div className={styles.body}>
        {home.isLoadingQuota ? (
          waiting
        ) : (
          <LoadedView of={home.quota} waiting={waiting} onRetry={() => home.loadQuota()}>
            {(quota) => {
              if (quota === 'none') return <p className={styles.none}>暂无配额信息</p>
              return quota.quotaEnabled === 1 ? <Usage quota={quota} /> : <Unlimited />
            }}
          </LoadedView>
        )}
      </div>
    </SheetFrame>
  )
})

const Unlimited = () => (
  <p className={styles.unlimited}>
    <Icon of={InfinityGlyph} size={22} />
    当前账户无使用限制
  </p>
)

const Usage = ({ quota }: { quota: AgentQuota }) => (
  <>
    <QuotaRow
      label="本月 Token 用量"
      used={quota.usedTokensThisMonth}
      limit={quota.monthlyTokenLimit}
      color="var(--color-brand)"
    >
      {quota.usedTokensThisMonth} / {quota.monthlyTokenLimit} tokens
    </QuotaRow>
    <QuotaRow
      label="本月费用"
      used={quota.usedCostFenThisMonth}
      limit={quota.monthlyCostLimitFen}
      color="#ff9800"
    >
      {yuan(quota.usedCostFenThisMonth)} / {fixedAmount(quota.monthlyCostLimitFen / 100)} ¥
    </QuotaRow>
    <Divider height={1} />
    <h3 className={styles.caption}>累计使用</h3>
    <div className={styles.totals}>
      <StatCard label="总 Token" value={tokenText(quota.totalTokensUsed)} />
      <StatCard label="总费用" value={yuan(quota.totalCostFenUsed)} />
    </div>
    <p className={styles.reset}>每月 {quota.resetDay} 日重置用量</p>
  </>
)

interface QuotaRowProps {
  label: string
  used: number
  limit: number
  /** The colour of the bar, until nearly all is used. */
  color: string
  /** The text that tells how much is used, and of how much. */
  children: ReactNode
}

function QuotaRow({ label, used, limit, color, children }: QuotaRowProps) {
  const usage = usageOf(used, limit)
  return (
    <section className={styles.row}>
      <h3>{label}</h3>
      <span>{usage ? children : '不限制'}</span>
      <div
        className={styles.bar}
        style={{ '--share': usage?.share ?? 0, color: usage?.isNearlyUsed ? 'var(--color-error)' : color }}
      />
      {usage && <small>已使用 {usage.percent}</small>}
    </section>
  )
}

const StatCard = ({ label, value }: { label: string; value: string }) => (
  <p className={styles.stat}>
    {label}
    <strong>{value}</strong>
  </p>
)

const yuan = (fen: number) => `¥${fixedAmount(fen / 100)}`
