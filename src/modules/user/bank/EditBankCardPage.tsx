import { Camera, CreditCard, Info, Play } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CardKindDialog } from './CardKindDialog'
import { EditBankCardController } from './EditBankCardController'
import styles from './EditBankCardPage.module.css'

const EditBankCardPage = observer(function EditBankCardPage() {
  const card = useController(EditBankCardController)
  return (
    <PageFrame title="" padding={[5, 15, 20, 15]}>
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault()
          void card.confirm()
        }}
      >
        <h2>添加银行卡</h2>
        <p>请帮订持卡人本人的银行卡</p>
        <Field label="持卡人" hint="请输入持卡人姓名" name="accountName" icon={Info} autoComplete="name" />
        <Field label="卡号" hint="请输入银行卡卡号" name="accountNo" icon={Camera} autoComplete="cc-number" />
        <Field
          label="卡类型"
          hint="请选择"
          name="kind"
          icon={Play}
          readOnly
          onClick={async () => {
            card.kind = (await CardKindDialog.show(card.kinds))?.name ?? ''
          }}
        />
        <Field label="开户行" hint="请填写开户行" name="accountBank" icon={CreditCard} autoComplete="off" />
        <GradientButton submits className={styles.confirm}>
          确定
        </GradientButton>
      </form>
    </PageFrame>
  )
})

interface FieldProps extends Omit<ComponentProps<'input'>, 'name'> {
  label: string
  hint: string
  name: 'accountName' | 'accountNo' | 'kind' | 'accountBank'
  icon: typeof Info
}

const Field = observer(function Field({ label, hint, name, icon, ...input }: FieldProps) {
  const card = useController(EditBankCardController)
  return (
    <label className={styles.field}>
      <span>{label}</span>
      <input
        {...input}
        placeholder={hint}
        value={card[name]}
        onChange={({ target }) => {
          card[name] = target.value
        }}
      />
      <Icon of={icon} size={icon === Play ? 10 : 20} filled={icon === Play} weight={1.5} />
    </label>
  )
})

export default definePage({ bind: () => lazyPut(EditBankCardController), view: EditBankCardPage })
