import styles from './Highlighted.module.css'

interface Props {
  text: string
  keyword: string
}

/** A text with each occurrence of the keyword marked, in any letter case. */
export function Highlighted({ text, keyword }: Props) {
  const literally = keyword.replace(/[\\^$.*+?()[\]{}|]/g, String.raw`\$&`)
  // A pattern in brackets leaves what it matches in between.
  const parts = keyword ? text.split(new RegExp(`(${literally})`, 'gi')) : [text]
  return (
    <span>
      {parts.map((part, at) =>
        at % 2 ? (
          <mark key={at} className={styles.hit}>
            {part}
          </mark>
        ) : (
          part
        ),
      )}
    </span>
  )
}
