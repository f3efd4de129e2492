import { useEffect, useRef, useState } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import styles from './EpisodeText.module.css'

interface Props {
  episode: Episode
  /** Whether the whole introduction shows. */
  isOpen: boolean
  onToggle: () => void
}

/** The title, topics and introduction of an episode, over its picture. */
export function EpisodeText({ episode: { title, topics, introduction }, isOpen, onToggle }: Props) {
  const text = useRef<HTMLParagraphElement>(null)
  const [isLong, setLong] = useState(false)
  // The observer tells the height after the page is laid out. Measuring it here would delay the flick to the next episode.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text takes other room
  useEffect(() => {
    if (isOpen) return
    const observer = new ResizeObserver((entries) =>
      setLong(entries.some(({ target }) => target.scrollHeight > target.clientHeight + 1)),
    )
    observer.observe(text.current!)
    return () => observer.disconnect()
  }, [introduction, isOpen])
  return (
    <div className={styles.about}>
      <h2>{title}</h2>
      {topics && (
        <ul>
          {topics.map((topic) => (
            <li key={topic}>{topic}</li>
          ))}
        </ul>
      )}
      <div className={styles.introduction}>
        {/* Another element each time: the short text would begin where the long one was scrolled to. */}
        <p key={String(isOpen)} ref={text} data-open={isOpen ? '' : undefined}>
          {introduction ?? '无简介'}
        </p>
        {isLong && (
          <button type="button" onClick={onToggle}>
            {isOpen ? '收起' : '展开'}
          </button>
        )}
      </div>
    </div>
  )
}
