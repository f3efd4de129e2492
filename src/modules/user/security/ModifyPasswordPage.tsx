/*
 * Draws the two steps of changing a password: the form with the passwords, then the one with the
 * code. Both belong to one page and share one controller, whose `step` chooses between them. What
 * the user types is kept in the controller and not in the components, so it survives going back
 * from the code to the form.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { SmsCodeField } from '@/core/views/SmsCodeField'
import { GradientButton } from '@/design/button/GradientButton'
import { TextField } from '@/design/form/TextField'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav, OpenPage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ModifyPasswordController } from './ModifyPasswordController'
import styles from './ModifyPasswordPage.module.css'

const ModifyPasswordPage = observer(function ModifyPasswordPage() {
  const { title, step } = useController(ModifyPasswordController)
  return (
    <PageFrame title={title} padding={[40, 15, 15, 15]}>
      {step === 'form' ? <PasswordForm /> : <Verification />}
    </PageFrame>
  )
})

/**
 * The controller's `form` decides which fields appear: two for signing in or a first payment
 * password, three once a payment password exists or while that is unknown.
 */
const PasswordForm = observer(function PasswordForm() {
  const password = useController(ModifyPasswordController)
  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        // Otherwise the browser would submit the form itself and load a new document, which would
        // lose the controller's state.
        event.preventDefault()
        password.submitPasswords()
      }}
    >
      {password.form.map(({ key, title, hint }) => (
        <div key={key}>
          <h2>{title}</h2>
          <TextField
            type="password"
            // Keeps the browser from saving the payment password as the one for signing in.
            autoComplete={password.loginPassword ? 'new-password' : 'one-time-code'}
            aria-label={title}
            placeholder={hint}
            value={password.typed[key]}
            onChange={(text) => {
              // `typed` is deeply observable, so setting one property is enough to draw the field
              // again, and the other entries stay.
              password.typed[key] = text
            }}
          />
        </div>
      ))}
      <GradientButton submits height={45}>
        下一步
      </GradientButton>
    </form>
  )
})

/**
 * Mounted only during the second step, so the back key is held only then: what `holdBack` returns
 * serves as the effect's cleanup, which React runs when this component goes away.
 */
const Verification = observer(function Verification() {
  const password = useController(ModifyPasswordController)
  const page = useController(OpenPage)
  // Only the server can tell whether the old password is right, so the back key leads to the form, where the user can
  // correct it.
  useEffect(() => nav.holdBack(() => password.backToForm(), page), [password, page])
  return (
    <form
      className={styles.verification}
      onSubmit={(event) => {
        event.preventDefault()
        // Does nothing further if the code fails its check. After a refusal this form stays,
        // unless the controller finds that the password form has changed.
        void password.submitCode()
      }}
    >
      <p>请验证当前账号关联的手机号</p>
      <strong>{password.phone}</strong>
      <SmsCodeField of={password.code} />
      <GradientButton submits height={48}>
        确定
      </GradientButton>
    </form>
  )
})

export default definePage<'/user/modify_password'>({
  // The kind of password is fixed for the controller's whole life; changing the other one takes a
  // new page.
  bind: ({ loginPassword }) =>
    lazyPut(ModifyPasswordController, () => new ModifyPasswordController(loginPassword)),
  view: ModifyPasswordPage,
})
