import { nav } from '@/platform/navigation'
import { launcher } from '@/platform/opener/launcher'
import styles from './LinkedText.module.css'
import { type LinkKind, splitAtLinks } from './splitAtLinks'

interface Props {
  text: string
  /** Which links can be tapped: only web addresses unless others are named. */
  kinds?: readonly LinkKind[]
}

/** A text whose links can be tapped. */
export const LinkedText = ({ text, kinds }: Props) => (
  <span className={styles.text}>
    {splitAtLinks(text, kinds).map(({ text, link }, at) =>
      link === undefined ? (
        text
      ) : (
        <span
          key={at}
          className={styles.link}
          role={link ? 'link' : undefined}
          onClick={(event) => {
            if (!link) return
            // Without this, the message would take the tap too.
            event.stopPropagation()
            follow(link)
          }}
        >
          {text}
        </span>
      ),
    )}
  </span>
)

/** A link to a page of this application opens over the chat, not in a second window. */
const follow = (link: string) => nav.openLink(link) || launcher.open(link)
