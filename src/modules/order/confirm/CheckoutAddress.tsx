import { ChevronRight, MapPin } from 'lucide-react'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { TagLabel } from '@/design/tag/TagLabel'
import styles from './CheckoutAddress.module.css'

interface Props {
  /** The address. If its `id` is empty, the card asks the user for one. */
  address: UserAddress
  onPress: () => void
}

/** The delivery address of the order. A tap opens the list of addresses. */
export function CheckoutAddress({ address, onPress }: Props) {
  const { id, contact, phone, province, city, district, isDefault } = address
  return (
    <Card className={styles.card}>
      <button type="button" onClick={onPress}>
        {id ? (
          <span className={styles.texts}>
            <span className={styles.name}>
              {contact} {phone}
              {isDefault && (
                <TagLabel background="var(--color-brand)" color="#fff" radius={4} className={styles.default}>
                  默认
                </TagLabel>
              )}
            </span>
            <span className={styles.address}>
              <Icon of={MapPin} size={14} />
              <span>
                {province} {city} {district}
                {address.address}
              </span>
            </span>
          </span>
        ) : (
          <span className={styles.texts}>添加收货地址</span>
        )}
        <Icon of={ChevronRight} size={16} className={styles.arrow} />
      </button>
    </Card>
  )
}
