import defaultAvatar from './def_user.svg'
import styles from './UserFace.module.css'

/**
 * The user's own picture as a circle that fills its box. A placeholder shows while it loads or if it can't be loaded.
 */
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
