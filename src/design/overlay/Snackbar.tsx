import styles from './Snackbar.module.css'

/** A title and a message that come from below and go by themselves. `showSnackbar` shows one above all pages. */
export const Snackbar = ({ title, message }: { title: string; message: string }) => (
  <div className={styles.snackbar} role="alert">
    <b>{title}</b>
    {message}
  </div>
)
