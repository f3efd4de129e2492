import { nav } from '../navigation'
import { CompanionFrame } from './CompanionFrame'
import styles from './CompanionFrame.module.css'

/**
 * Reads a message of the page. Gives the page's answer, or nothing if the page only asks for something; `answer`
 * replies to that.
 */
type Read<Answer> = (message: unknown, answer: (data: unknown) => void) => Answer | undefined

/** Goes over to another company's application. Null when the person came back without an answer. */
export async function openCompanionApp<Answer>(address: string, title: string, read: Read<Answer>) {
  const answer = await nav.show<Answer>(
    (close) => (
      <div className={styles.app}>
        <button type="button" className={styles.back} onClick={() => close()}>
          ‹ {document.title}
        </button>
        <CompanionFrame
          address={address}
          title={title}
          onMessage={(message, reply) => {
            const answer = read(message, reply)
            if (answer !== undefined) close(answer)
          }}
        />
      </div>
    ),
    { kind: 'screen' },
  )
  return answer ?? null
}
