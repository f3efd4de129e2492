import styles from './PhoneLink.module.css'

const PHONE = /(1[3-9]\d{9})|((\d{3,4}-)?\d{7,8}(-\d{1,6})?)/g

/** A text whose phone numbers can be dialled. */
export function PhoneLink({ children: text }: { children: string }) {
  const parts = []
  let end = 0
  for (const match of text.matchAll(PHONE)) {
    parts.push(
      text.slice(end, match.index),
      <a key={match.index} href={`tel:${match[0]}`}>
        {match[0]}
      </a>,
    )
    end = match.index + match[0].length
  }
  return (
    <span className={styles.text}>
      {parts}
      {text.slice(end)}
    </span>
  )
}
