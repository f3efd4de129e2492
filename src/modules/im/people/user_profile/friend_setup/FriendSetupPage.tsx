import { observer } from 'mobx-react-lite'
import { GradientButton } from '@/design/button/GradientButton'
import { Switch } from '@/design/form/Switch'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { ProfileRow } from '@/modules/im/views/ProfileRow'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FriendSetupController } from './FriendSetupController'
import styles from './FriendSetupPage.module.css'

const FriendSetupPage = observer(function FriendSetupPage() {
  const setup = useController(FriendSetupController)
  return (
    <PageFrame
      title={imTexts.friendSetup}
      padding={[10, 0, 10, 0]}
      footer={
        <GradientButton background="var(--color-error)" onPress={() => setup.deleteFromFriendList()}>
          解除好友关系
        </GradientButton>
      }
    >
      <div className={styles.rows}>
        <ProfileRow label={imTexts.setupRemark} onPress={() => setup.setFriendRemark()} />
        <ProfileRow label={imTexts.recommendToFriend} onPress={() => setup.recommendToFriends()} />
        <ProfileRow label={imTexts.addToBlacklist}>
          <Switch
            on={setup.friend.isBlacklist}
            onChange={() => setup.toggleBlacklist()}
            label={imTexts.addToBlacklist}
          />
        </ProfileRow>
      </div>
    </PageFrame>
  )
})

export default definePage<'/friend_setup'>({
  bind: ({ userID }) => lazyPut(FriendSetupController, () => new FriendSetupController(userID)),
  view: FriendSetupPage,
})
