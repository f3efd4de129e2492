import { Circle, CircleCheck } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SmsCodeField } from '@/core/views/SmsCodeField'
import { GradientButton } from '@/design/button/GradientButton'
import { TextField } from '@/design/form/TextField'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import background from '@/design/pictures/user_top_background.svg'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { LoginController } from './LoginController'
import styles from './LoginPage.module.css'
import { LoginTabs } from './LoginTabs'

const AGREEMENTS = {
  user: { title: '用户协议', key: 'user_agreement' },
  privacy: { title: '隐私政策', key: 'privacy_policy' },
}

const LoginPage = observer(function LoginPage() {
  const login = useController(LoginController)
  return (
    <PageFrame
      title=""
      padding={0}
      resizeForKeyboard={false}
      background={`url("${background}") top / 100% auto no-repeat var(--color-page)`}
    >
      <div className={styles.page}>
        <h2 className={styles.greeting}>Hi，欢迎来到岚汀逐浪</h2>
        <div className={styles.card}>
          <LoginTabs
            passwordLogin={login.passwordLogin}
            onChange={(passwordLogin) => {
              login.passwordLogin = passwordLogin
            }}
          />
          <form
            onSubmit={(event) => {
              event.preventDefault()
              void login.login()
            }}
          >
            <TextField
              type="tel"
              autoComplete="tel-national"
              leading="+86"
              placeholder="请填写手机号码"
              value={login.phone}
              onChange={(phone) => {
                login.phone = phone
              }}
              className={styles.field}
            />
            {login.passwordLogin ? (
              <PasswordField />
            ) : (
              <SmsCodeField of={login.code} className={styles.field} />
            )}
            <Agreement />
            <GradientButton submits>
              {login.isLoggingIn && <ActivityIndicator />}
              登录
            </GradientButton>
          </form>
        </div>
      </div>
    </PageFrame>
  )
})

const PasswordField = observer(function PasswordField() {
  const login = useController(LoginController)
  return (
    <TextField
      type="password"
      autoComplete="current-password"
      placeholder="请输入密码"
      value={login.password}
      onChange={(password) => {
        login.password = password
      }}
      className={styles.field}
    />
  )
})

const Agreement = observer(function Agreement() {
  const login = useController(LoginController)
  return (
    <div className={styles.agreement}>
      <button
        type="button"
        className={styles.tick}
        aria-label="同意用户协议和隐私政策"
        aria-pressed={login.agreed}
        onClick={() => {
          login.agreed = !login.agreed
        }}
      >
        <Icon of={login.agreed ? CircleCheck : Circle} size={18} />
      </button>
      <p>
        我已阅读并同意
        <button type="button" onClick={() => void nav.to('/common/markdown', AGREEMENTS.user)}>
          《用户服务协议》
        </button>
        和
        <button type="button" onClick={() => void nav.to('/common/markdown', AGREEMENTS.privacy)}>
          《隐私权政策》
        </button>
      </p>
    </div>
  )
})

export default definePage<'/login'>({ bind: () => lazyPut(LoginController), view: LoginPage })
