/*
 * Draws the picture, name and signature of the signed-in user, or a greeting when the session has
 * no `userInfo`. As an observer it changes over by itself on login and logout. The button opens
 * `/user/profile` in both cases. An empty signature is replaced by a prompt to write one.
 */
import { observer } from 'mobx-react-lite'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { UserFace } from '../views/UserFace'
import man from './pictures/user_man.svg'
import woman from './pictures/user_woman.svg'
import styles from './UserHeader.module.css'

/**
 * The value of `gender` that selects the man's picture. Every other value selects the woman's.
 */
const MAN = 1

/** Shows who is signed in. For a guest it leads to the login. */
export const UserHeader = observer(function UserHeader() {
  const { userInfo } = useController(LoginSession)
  return (
    <header className={styles.header}>
      <div className={styles.avatar}>
        <UserFace url={userInfo?.avatarUrl} />
        {userInfo && <img className={styles.gender} src={userInfo.gender === MAN ? man : woman} alt="" />}
      </div>
      <button type="button" className={styles.text} onClick={() => nav.to('/user/profile')}>
        <strong>{userInfo ? userInfo.nickName : '登录/注册'}</strong>
        <span>
          {userInfo ? userInfo.signature || '填写个性签名更容易获得别人的关注哦～' : 'Hi，欢迎来到岚汀逐浪～'}
        </span>
      </button>
    </header>
  )
})
