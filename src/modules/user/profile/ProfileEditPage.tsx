import { observer } from 'mobx-react-lite'
import { BottomButton } from '@/design/button/BottomButton'
import { TextField } from '@/design/form/TextField'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MAX_NAME_LENGTH, MAX_SIGNATURE_LENGTH, ProfileEditController } from './ProfileEditController'
import styles from './ProfileEditPage.module.css'

const ProfileEditPage = observer(function ProfileEditPage() {
  const person = useController(ProfileEditController)
  return (
    <PageFrame
      title="修改信息"
      padding={15}
      footer={<BottomButton onPress={() => person.updatePerson()}>保存</BottomButton>}
    >
      <TextField
        maxCharacters={MAX_NAME_LENGTH}
        aria-label="昵称"
        placeholder="请输入昵称"
        value={person.nickName}
        onChange={(nickName) => {
          person.nickName = nickName
        }}
        className={styles.name}
      />
      <textarea
        aria-label="签名"
        placeholder="请输入签名"
        maxLength={MAX_SIGNATURE_LENGTH}
        value={person.signature}
        onChange={({ target }) => {
          person.signature = target.value
        }}
        className={styles.signature}
      />
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(ProfileEditController), view: ProfileEditPage })
