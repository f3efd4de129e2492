import { useState } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { TextField } from '@/design/form/TextField'
import { nav } from '@/platform/navigation'
import styles from './EditNicknameSheet.module.css'
import type { PeopleController } from './PeopleController'

interface Props {
  controller: PeopleController
  onClose: () => void
}

/** A sheet to change the user's name in this meeting. */
export const EditNicknameSheet = {
  show: (controller: PeopleController) =>
    void nav.show<void>((close) => <Sheet controller={controller} onClose={() => close()} />, {
      kind: 'sheet',
    }),
}

function Sheet({ controller, onClose }: Props) {
  const [nickname, setNickname] = useState(controller.room.state.me.nickname)
  return (
    <SheetFrame title="修改会中昵称" onClose={onClose}>
      <form
        className={styles.form}
        onSubmit={async (event) => {
          event.preventDefault()
          const wanted = nickname.trim()
          // If the server hasn't taken the name, the sheet stays open for another try.
          if (!wanted || (await controller.rename(wanted))) onClose()
        }}
      >
        <TextField
          className={styles.field}
          autoFocus
          value={nickname}
          placeholder="请填写昵称"
          aria-label="昵称"
          onChange={setNickname}
        />
        <GradientButton background="#f2f3f5" color="#000" onPress={onClose}>
          取消
        </GradientButton>
        <GradientButton submits background="#00d4c6">
          确认
        </GradientButton>
      </form>
    </SheetFrame>
  )
}
