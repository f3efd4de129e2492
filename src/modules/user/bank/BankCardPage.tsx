import { Plus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { BoundCard } from '@/api/records/user/BoundCard'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { TagLabel } from '@/design/tag/TagLabel'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BankCardController } from './BankCardController'
import styles from './BankCardPage.module.css'
import { formatBankCardNumber } from './formatBankCardNumber'

const typeLabels: Record<number, string> = { 1: '储蓄卡', 2: '支付宝' }

const BankCardPage = observer(function BankCardPage() {
  const { cards } = useController(BankCardController)
  return (
    <PageFrame title="银行卡" padding={[5, 15, 20, 15]}>
      <LoadedView of={cards} waiting={<Skeleton height={96} radius={12} />}>
        {(all) => (
          <div className={styles.cards}>
            {all.map((card) => (
              <BankCard key={card.id} card={card} />
            ))}
            <Card>
              <button type="button" className={styles.add} onClick={() => nav.to('/user/bank_edit')}>
                <Icon of={Plus} size={18} />
                添加银行卡
              </button>
            </Card>
          </div>
        )}
      </LoadedView>
    </PageFrame>
  )
})

function BankCard({ card }: { card: BoundCard }) {
  const controller = useController(BankCardController)
  return (
    <Card className={styles.card}>
      {card.bankCodeIcon && <NetworkPicture src={card.bankCodeIcon} className={styles.icon} />}
      <div>
        <h2>{card.bankCodeName}</h2>
        <p>{typeLabels[card.cardType ?? 0] ?? '微信'}</p>
        <p>{formatBankCardNumber(card.accountNo)}</p>
      </div>
      <TagLabel
        background="var(--color-brand)"
        color="#fff"
        radius={20}
        className={styles.unbind}
        onPress={async () => {
          const isSure = await askToConfirm({ message: '确定要解绑此银行卡吗？' })
          if (isSure) await controller.deleteBankCard(card.id)
        }}
      >
        解绑
      </TagLabel>
    </Card>
  )
}

export default definePage({ bind: () => lazyPut(BankCardController), view: BankCardPage })
