/*
 * Draws the wallet: the balance, the red envelopes and coupons, the way to the bank cards, and the
 * latest changes of the balance. The three figures are getters over the session's member info and
 * read 0 while there is none, so they show at once. The list goes through `LoadedView` and has a
 * skeleton to show while it waits. One load in the controller brings both up to date.
 */
import { observer } from 'mobx-react-lite'
import { fixedAmount, plainAmount } from '@/core/prices/amounts'
import { LoadedView } from '@/core/views/LoadedView'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { Divider } from '@/design/text/Divider'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BalanceRecords } from './BalanceRecords'
import { UserWalletController } from './UserWalletController'
import styles from './UserWalletPage.module.css'

/**
 * `observer` draws the page again when an observable value that it read while rendering changes.
 */
const UserWalletPage = observer(function UserWalletPage() {
  const wallet = useController(UserWalletController)
  return (
    <PageFrame title="我的钱包" padding={[5, 15, 20, 15]}>
      <section className={styles.balance}>
        <span>账户资金保障中</span>
        <h2>我的余额（元）</h2>
        <strong>{fixedAmount(wallet.supplyBonus)}</strong>
      </section>
      <section className={styles.tiles}>
        <button type="button" className={styles.envelopes} onClick={() => nav.to('/user/red_envelope')}>
          红包
          <span>
            <b>{plainAmount(wallet.redEnvelope)}</b> 个
          </span>
        </button>
        <button type="button" className={styles.coupons} onClick={() => nav.to('/user/coupon')}>
          优惠券
          <span>
            <b>{wallet.couponNum}</b> 张
          </span>
        </button>
      </section>
      <Card className={styles.card}>
        <FormRow title="银行卡" arrow onPress={() => nav.to('/user/bank_list')} />
      </Card>
      <Card className={styles.card}>
        <FormRow title="余额明细" value="查看全部" arrow onPress={() => nav.to('/user/balance_details')} />
        <Divider height={25} />
        <LoadedView of={wallet.latest} waiting={<Skeleton height={300} />}>
          {(records) => <BalanceRecords of={records} />}
        </LoadedView>
      </Card>
    </PageFrame>
  )
})

/**
 * `bind` registers the class that `useController` asks for in the view, so both must name the same
 * controller.
 */
export default definePage({ bind: () => lazyPut(UserWalletController), view: UserWalletPage })
