/*
 * Renders the runs that `matchText` cuts from a text: those with a pattern look like links, the
 * others stay plain. A tap hands the finished link to the pattern's own `onTap`, so the caller
 * decides what happens with it.
 */
import styles from './MatchTextView.module.css'
import { type MatchPattern, matchText } from './matchText'

interface Props {
  text: string
  patterns: MatchPattern[]
  className?: string
  linkClassName?: string
}

/** A text whose links can be tapped. */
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
              // A pair of empty brackets gets a pattern without `onTap`, so its tap goes on to the
              // message.
              if (!pattern.onTap) return
              // Without this, the message would take the tap too.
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
