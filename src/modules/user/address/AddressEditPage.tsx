import { MapPin } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { UserAddress } from '@/api/records/user/UserAddress'
import { regionText } from '@/core/texts/regionText'
import { LoadedView } from '@/core/views/LoadedView'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { GrowingField } from '@/design/form/GrowingField'
import { Switch } from '@/design/form/Switch'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AddressEditController } from './AddressEditController'
import styles from './AddressEditPage.module.css'
import { RegionPicker } from './RegionPicker'

const AddressEditPage = observer(function AddressEditPage() {
  const controller = useController(AddressEditController)
  return (
    <PageFrame
      title="收货地址"
      padding={15}
      footer={<GradientButton onPress={() => controller.save()}>保存</GradientButton>}
    >
      <LoadedView of={controller.record} waiting={<Skeleton height={235} radius={12} />}>
        {(address) => <Form address={address} />}
      </LoadedView>
    </PageFrame>
  )
})

const Form = observer(function Form({ address }: { address: UserAddress }) {
  const controller = useController(AddressEditController)
  const field = (key: 'contact' | 'phone' | 'address') => ({
    value: address[key],
    onChange: (event: { target: { value: string } }) => {
      address[key] = event.target.value
    },
  })
  const region = regionText(address)
  return (
    <>
      <Card className={styles.fields}>
        <Field label="收货人">
          <input {...field('contact')} autoComplete="name" placeholder="请输入收货人姓名" />
        </Field>
        <Field label="手机号码">
          <input {...field('phone')} type="tel" autoComplete="tel" placeholder="请输入收货人手机号" />
        </Field>
        <Field label="所在地区">
          <button
            type="button"
            className={styles.region}
            data-empty={region ? undefined : ''}
            onClick={async () => {
              const regions = await RegionPicker.show(controller.regions)
              if (regions) controller.setRegions(regions)
            }}
          >
            {region || '请选择省市区'}
            <Icon of={MapPin} size={16} />
          </button>
        </Field>
        <Field label="详细地址" isTall>
          <GrowingField
            {...field('address')}
            className={styles.address}
            rows={1}
            placeholder="请输入详细地址"
          />
        </Field>
      </Card>
      <Card className={styles.default}>
        设为默认地址
        <Switch
          label="设为默认地址"
          on={address.isDefault !== false}
          onChange={(on) => {
            address.isDefault = on
          }}
        />
      </Card>
    </>
  )
})

function Field({ label, isTall, children }: { label: string; isTall?: boolean; children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children
    <label className={styles.field} data-tall={isTall ? '' : undefined}>
      <span className={styles.label}>{label}</span>
      {children}
    </label>
  )
}

export default definePage<'/user/address/edit'>({
  bind: (args) =>
    lazyPut(AddressEditController, () => new AddressEditController(args?.id, args?.forceDefault)),
  view: AddressEditPage,
})
