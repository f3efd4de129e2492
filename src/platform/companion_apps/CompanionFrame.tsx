import { useEffect, useRef } from 'react'
import styles from './CompanionFrame.module.css'
import { enclosed } from './enclosed'

export interface Props {
  address: string
  /**
   * The folder of the page's server that the frame must not leave. For pages that get messages which no other page
   * may read.
   */
  folder?: string
  title: string
  /** Runs for each message of the page; `answer` sends a message back. */
  onMessage: (message: unknown, answer: (data: unknown) => void) => void
  /** Runs each time a page has loaded in the frame. */
  onLoad?: () => void
}

/** A page of another company. It runs without our origin, so it reaches nothing of ours but these messages. */
export function CompanionFrame({ address, folder, title, onMessage, onLoad }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const heard = useRef(onMessage)
  heard.current = onMessage
  useEffect(() => {
    const listen = ({ source, data }: MessageEvent) => {
      const page = frame.current?.contentWindow
      if (page && source === page) heard.current(data, (answer) => page.postMessage(answer, '*'))
    }
    addEventListener('message', listen)
    return () => removeEventListener('message', listen)
  }, [])
  return (
    <iframe
      ref={frame}
      className={styles.frame}
      title={title}
      {...(folder ? { srcDoc: enclosed(address, folder) } : { src: address })}
      // Links of other applications go to the system.
      sandbox="allow-scripts allow-forms allow-top-navigation-to-custom-protocols"
      referrerPolicy="no-referrer"
      onLoad={onLoad}
    />
  )
}
