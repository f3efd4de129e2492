import { Face } from '../../participants/Face'
import type { SrsOnlineUser } from '../SrsOnlineUser'
import styles from './PersonFace.module.css'

const PALE_BLUE = ['#e5f3ff']

/** Somebody on the white ground of the sheets about people. */
export const PersonFace = ({ user, size }: { user: SrsOnlineUser; size: number }) => (
  <span className={styles.face}>
    <Face name={user.displayName} url={user.avatarUrl} size={size} colors={PALE_BLUE} />
  </span>
)
