import { Face } from '../../participants/Face'
import type { Participant } from '../Participant'
import styles from './PersonFace.module.css'

const PALE_BLUE = ['#e5f3ff']

/** A person's picture, for the sheets with a white background. */
export const PersonFace = ({ user, size }: { user: Participant; size: number }) => (
  <span className={styles.face}>
    <Face name={user.displayName} url={user.avatarUrl} size={size} colors={PALE_BLUE} />
  </span>
)
