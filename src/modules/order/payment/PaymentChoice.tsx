import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Card } from '@/design/form/Card'
import { Radio } from '@/design/form/Radio'
import { toast } from '@/design/overlay/feedback'
import { useController } from '@/platform/registry'
import styles from './PaymentChoice.module.css'
import { Payments } from './Payments'

/** The list of payment channels. With `zeroPayable` nothing is left to pay, and so there is nothing to choose. */
export const PaymentChoice = observer(function PaymentChoice(props: { zeroPayable: boolean }) {
  const { zeroPayable } = props
  const payments = useController(Payments)
  useEffect(() => void payments.loadPaymentChannels(), [payments])
  return (
    <section className={styles.chooser} data-zero={zeroPayable ? '' : undefined}>
      <h2>支付方式</h2>
      <Card className={styles.card}>
        {payments.channels.map(({ channelId, channelName, channelLogo }) => {
          const isSelected = !zeroPayable && channelId === payments.selectedChannel
          return (
            <button
              key={channelId}
              type="button"
              aria-pressed={isSelected}
              onClick={() =>
                zeroPayable ? toast('积分已全额抵扣，无需选择支付方式') : payments.selectChannel(channelId)
              }
            >
              <NetworkPicture src={channelLogo} eager className={styles.logo} />
              <span>{channelName}</span>
              <Radio selected={isSelected} />
            </button>
          )
        })}
      </Card>
    </section>
  )
})
