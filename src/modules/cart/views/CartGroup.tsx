import { observer } from 'mobx-react-lite'
import { Radio } from '@/design/form/Radio'
import { TagLabel } from '@/design/tag/TagLabel'
import { useController } from '@/platform/registry'
import { CartController } from '../CartController'
import type { CartVenue } from '../pairLines'
import styles from './card.module.css'

/** The head of an exhibition venue's card: its name and its reductions. */
export const CartGroup = observer(function CartGroup({ venue }: { venue: CartVenue }) {
  const cart = useController(CartController)
  const { name, couponActivity, fixedPriceActivity } = venue.group
  return (
    <header className={styles.head}>
      <div className={styles.venue}>
        <Radio selected={cart.isSelected(venue)} onPress={() => cart.toggleVenue(venue)} label={name} />
        <h2>{name}</h2>
      </div>
      {[couponActivity, fixedPriceActivity].map(
        (activity, i) =>
          activity && (
            <p key={i} className={styles.activity}>
              {activity.name && (
                <TagLabel color="var(--color-error)" background="rgb(254 36 66 / 8%)" radius={5}>
                  {activity.name}
                </TagLabel>
              )}
              {activity.desc}
            </p>
          ),
      )}
    </header>
  )
})
