import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { TextField } from '@/design/form/TextField'
import type { SmsCode } from '../session/SmsCode'
import styles from './SmsCodeField.module.css'

interface Props {
  of: SmsCode
  className?: string
}

/** Where a code from a text message is typed in, with the button that asks for one. */
export const SmsCodeField = observer(function SmsCodeField({ of: code, className }: Props) {
  const input = useRef<HTMLInputElement>(null)
  const { timesAsked } = code
  useEffect(() => {
    if (timesAsked) input.current!.focus()
  }, [timesAsked])
  return (
    <TextField
      ref={input}
      inputMode="numeric"
      autoComplete="one-time-code"
      placeholder="请填写短信验证码"
      value={code.text}
      onChange={(text) => {
        code.text = text
      }}
      className={className}
      trailing={
        <button
          type="button"
          className={styles.send}
          disabled={code.countdown > 0}
          onClick={() => void code.send()}
        >
          {code.buttonText}
        </button>
      }
    />
  )
})
