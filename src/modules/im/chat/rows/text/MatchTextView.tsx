import styles from './MatchTextView.module.css'
import { type MatchPattern, matchText } from './matchText'

interface Props {
  text: string
  patterns: MatchPattern[]
  className?: string
  linkClassName?: string
}

/** A chat's text with its links. */
export function MatchTextView({ text, patterns, className = '', linkClassName = styles.link }: Props) {
  return (
    <span className={`${styles.text} ${className}`}>
      {matchText(text, patterns).map(({ text, pattern, link }, at) =>
        pattern ? (
          <span
            key={at}
            className={linkClassName}
            role={pattern.onTap && 'link'}
            onClick={(event) => {
              if (!pattern.onTap) return
              // The tap is the link's, not the message's.
              event.stopPropagation()
              pattern.onTap(link!, pattern.type)
            }}
          >
            {text}
          </span>
        ) : (
          text
        ),
      )}
    </span>
  )
}
