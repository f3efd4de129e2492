import { observer } from 'mobx-react-lite'
import { DictUtil } from '@/core/dictionaries/DictUtil'
import { PictureUploadView } from '@/core/views/PictureUploadView'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { XDivider } from '@/x_app_design/text/XDivider'
import rows from '../views/rows.module.css'
import { UserFace } from '../views/UserFace'
import { ProfileController } from './ProfileController'
import styles from './ProfilePage.module.css'

const ProfilePage = observer(function ProfilePage() {
  const profile = useController(ProfileController)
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
        <XFormColumn>
          <XFormBanner title="姓名" value={userInfo?.nickName} arrow onPress={() => nav.to('/user/update')} />
          <XDivider />
          <XFormBanner
            title="性别"
            value={DictUtil.getLabel(userInfo?.gender)}
            arrow
            onPress={() => profile.updateGender()}
          />
        </XFormColumn>
        <XFormColumn>
          <XFormBanner
            title="手机号"
            value={userInfo?.phone}
            arrow
            onPress={() => nav.to('/user/bind_mobile')}
          />
          <XDivider />
          <XFormBanner
            title="签名"
            trailing={<span className={styles.signature}>{userInfo?.signature}</span>}
            arrow
            onPress={() => nav.to('/user/update')}
          />
        </XFormColumn>
      </div>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(ProfileController), view: ProfilePage })
