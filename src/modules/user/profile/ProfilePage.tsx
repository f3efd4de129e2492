import { observer } from 'mobx-react-lite'
import { Dictionaries } from '@/core/dictionaries/Dictionaries'
import { PictureUploadView } from '@/core/views/PictureUploadView'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { Divider } from '@/design/text/Divider'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import rows from '../views/rows.module.css'
import { UserFace } from '../views/UserFace'
import { ProfileController } from './ProfileController'
import styles from './ProfilePage.module.css'

const ProfilePage = observer(function ProfilePage() {
  const profile = useController(ProfileController)
  const dictionaries = useController(Dictionaries)
  const { userInfo, avatar } = profile
  return (
    <PageFrame title="个人资料" padding={10}>
      <div className={styles.avatar}>
        <button type="button" aria-label="更换头像" onClick={() => profile.updateAvatar()}>
          <UserFace url={userInfo?.avatarUrl} />
        </button>
        {avatar && <PictureUploadView of={avatar} className={styles.upload} />}
      </div>
      <div className={rows.cards}>
        <Card>
          <FormRow title="姓名" value={userInfo?.nickName} arrow onPress={() => nav.to('/user/update')} />
          <Divider />
          <FormRow
            title="性别"
            value={dictionaries.genderText(userInfo?.gender)}
            arrow
            onPress={() => profile.updateGender()}
          />
        </Card>
        <Card>
          <FormRow title="手机号" value={userInfo?.phone} arrow onPress={() => nav.to('/user/bind_mobile')} />
          <Divider />
          <FormRow
            title="签名"
            trailing={<span className={styles.signature}>{userInfo?.signature}</span>}
            arrow
            onPress={() => nav.to('/user/update')}
          />
        </Card>
      </div>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(ProfileController), view: ProfilePage })
