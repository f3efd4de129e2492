import { Circle, CircleCheck } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { regionText } from '@/core/texts/regionText'
import { LoadedView } from '@/core/views/LoadedView'
import { GradientButton } from '@/design/button/GradientButton'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { Divider } from '@/design/text/Divider'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AddressController } from './AddressController'
import styles from './AddressPage.module.css'
import noAddress from './noAddress.svg'

const AddressPage = observer(function AddressPage() {
  const controller = useController(AddressController)
  return (
    <PageFrame
      title="收货地址"
      padding={15}
      footer={<GradientButton onPress={() => controller.openEditPage()}>添加地址</GradientButton>}
    >
      <LoadedView of={controller.addresses} waiting={<Skeleton height={150} radius={12} />}>
        {(addresses) =>
          addresses.length > 0 ? (
            <ul className={styles.list}>
              {addresses.map((address) => (
                <li key={address.id}>
                  <AddressCard address={address} />
                </li>
              ))}
            </ul>
          ) : (
            <div className={styles.empty}>
              <img src={noAddress} alt="" />
              暂无数据
            </div>
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

const AddressCard = observer(function AddressCard({ address }: { address: UserAddress }) {
  const controller = useController(AddressController)
  const isSelected = address.id === controller.selectedId
  return (
    <Card className={isSelected ? `${styles.card} ${styles.selected}` : styles.card}>
      <button type="button" className={styles.address} onClick={() => controller.selectAddress(address)}>
        <p>{regionText(address)}</p>
        <p className={styles.street}>{address.address}</p>
        <p>
          {address.contact} {address.phone}
        </p>
      </button>
      <Divider height={20} />
      <div className={styles.actions}>
        <button
          type="button"
          className={styles.default}
          aria-pressed={address.isDefault === true}
          onClick={() => controller.setDefault(address)}
        >
          <Icon of={address.isDefault ? CircleCheck : Circle} size={16} />
          {address.isDefault ? '默认' : '设为默认'}
        </button>
        <button
          type="button"
          className={styles.delete}
          onClick={async () => {
            const isSure = await askToConfirm({
              message: '删除地址后无法恢复，确认要删除该地址吗？',
              confirmText: '删除地址',
            })
            if (isSure) await controller.deleteAddress(address)
          }}
        >
          删除
        </button>
        <button type="button" className={styles.edit} onClick={() => controller.openEditPage(address.id)}>
          修改
        </button>
      </div>
    </Card>
  )
})

export default definePage<'/user/address'>({
  // Another page that opens this one with arguments waits for a choice, even if no address is chosen yet.
  bind: (args) => lazyPut(AddressController, () => new AddressController(args ? (args.id ?? '') : undefined)),
  view: AddressPage,
})
