import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { ProfileRow } from '@/modules/im/views/ProfileRow'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PersonalInfoController } from './PersonalInfoController'
import styles from './PersonalInfoPage.module.css'

const PersonalInfoPage = observer(function PersonalInfoPage() {
  const { nickname, faceURL, isMale, signature, isComplete } = useController(PersonalInfoController).userInfo
  return (
    <PageFrame title={imTexts.personalInfo} padding={[10, 15, 0, 15]}>
      <section className={styles.card}>
        <ProfileRow label={imTexts.avatar}>
          <AvatarView url={faceURL} nickname={nickname} size={32} />
        </ProfileRow>
        <ProfileRow label={imTexts.name}>{nickname}</ProfileRow>
        <ProfileRow label={imTexts.gender}>{isComplete && (isMale ? imTexts.man : imTexts.woman)}</ProfileRow>
      </section>
      <section className={styles.card}>
        <div className={styles.signature}>
          <h2>个人签名</h2>
          <p>{isComplete && (signature || '暂无签名')}</p>
        </div>
      </section>
    </PageFrame>
  )
})

export default definePage<'/personal_info'>({
  bind: ({ userID }) => lazyPut(PersonalInfoController, () => new PersonalInfoController(userID)),
  view: PersonalInfoPage,
})
