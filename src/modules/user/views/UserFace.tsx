import defaultAvatar from './def_user.svg'
import styles from './UserFace.module.css'

/** The user's own picture, as a circle that fills its box. A stand-in shows until it has arrived, and when it doesn't. */
export const UserFace = ({ url }: { url: string | undefined }) => (
  <span className={styles.face}>
    <img src={defaultAvatar} alt="" />
    {url && (
      <img
        key={url}
        src={url}
        alt=""
        data-arriving=""
        onLoad={(event) => delete event.currentTarget.dataset.arriving}
      />
    )}
  </span>
)
