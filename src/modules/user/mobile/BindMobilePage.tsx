import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { SmsCode } from '@/core/session/SmsCode'
import { SmsCodeField } from '@/core/views/SmsCodeField'
import { GradientButton } from '@/design/button/GradientButton'
import { TextField } from '@/design/form/TextField'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BindMobileController } from './BindMobileController'
import styles from './BindMobilePage.module.css'

const BindMobilePage = observer(function BindMobilePage() {
  const { step } = useController(BindMobileController)
  const Step = { start: BoundPhone, verifyOld: OldPhone, bindNew: NewPhone }[step]
  return (
    <PageFrame title={step === 'start' ? '手机号' : ''} padding={[8, 15, 15, 15]}>
      <Step />
    </PageFrame>
  )
})

const BoundPhone = observer(function BoundPhone() {
  const mobile = useController(BindMobileController)
  return (
    <div className={styles.bound}>
      <p>当前绑定手机号</p>
      <strong>{mobile.oldPhone}</strong>
      <p>手机号可用于登录和密码找回</p>
      <GradientButton
        width={245}
        height={45}
        radius={23}
        className={styles.change}
        onPress={() => mobile.changePhone()}
      >
        更换手机号
      </GradientButton>
    </div>
  )
})

const OldPhone = observer(function OldPhone() {
  const mobile = useController(BindMobileController)
  return (
    <PhoneForm
      title="原手机号验证"
      phone={mobile.oldPhone}
      code={mobile.oldCode}
      button="下一步"
      onSubmit={() => mobile.verifyOldPhone()}
    />
  )
})

const NewPhone = observer(function NewPhone() {
  const mobile = useController(BindMobileController)
  return (
    <PhoneForm
      title="更换手机号"
      phone={mobile.newPhone}
      onPhone={(phone) => {
        mobile.newPhone = phone
      }}
      code={mobile.newCode}
      button="确认更换手机号"
      onSubmit={() => mobile.bindNewPhone()}
    >
      <p>
        一个手机号只能绑定一个账号，更换后可使用新手机号登录此账号，对于一绑定其他账号的手机号，本次操作后将与原账号解绑
      </p>
    </PhoneForm>
  )
})

interface FormProps {
  title: string
  children?: ReactNode
  phone: string
  /** Runs when the user changes the number. Without it the number can't be changed. */
  onPhone?: (phone: string) => void
  code: SmsCode
  button: string
  onSubmit: () => unknown
}

const PhoneForm = ({ title, children, phone, onPhone, code, button, onSubmit }: FormProps) => (
  <form
    className={styles.form}
    onSubmit={(event) => {
      event.preventDefault()
      onSubmit()
    }}
  >
    <h2>{title}</h2>
    {children}
    <TextField
      type="tel"
      autoComplete="tel-national"
      leading="+86"
      placeholder="请填写手机号码"
      value={phone}
      onChange={(text) => onPhone?.(text)}
      disabled={!onPhone}
      className={styles.phone}
    />
    <SmsCodeField of={code} />
    <GradientButton submits height={45} className={styles.submit}>
      {button}
    </GradientButton>
  </form>
)

export default definePage({ bind: () => lazyPut(BindMobileController), view: BindMobilePage })
