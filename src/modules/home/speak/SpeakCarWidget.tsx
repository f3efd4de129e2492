import { observer } from 'mobx-react-lite'
import { UserInfoService } from '@/core/session/UserInfoService'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import styles from './SpeakCarWidget.module.css'
import { sampleMessages } from './sampleMessages'

/** Invites into the chat group that the operator advertises. */
export const SpeakCarWidget = observer(function SpeakCarWidget() {
  const { isLoggedIn } = useController(UserInfoService)
  return (
    <section className={styles.card}>
      <h3>
        言叙叙带给你<b>最大商机</b>
      </h3>
      {isLoggedIn ? (
        <button type="button" className={styles.chat} onClick={enter}>
          <span className={styles.lines}>
            {sampleMessages.map(({ avatarUrl, msg }) => (
              <span key={msg}>
                <NetworkPicture src={avatarUrl} eager className={styles.face} />
                <span>{msg}</span>
              </span>
            ))}
          </span>
          <span className={styles.say}>我也来说说～</span>
        </button>
      ) : (
        <button type="button" className={styles.guest} onClick={() => nav.to('/login')}>
          未登录状态不开放哦快去登录吧～
          <span>去登录</span>
        </button>
      )}
    </section>
  )
})

let entering: Promise<void> | null = null

/** The first screen does without messaging. */
async function enter() {
  entering ??= import('./enterSpeakGroup')
    .then(({ enterSpeakGroup }) => enterSpeakGroup())
    .finally(() => {
      entering = null
    })
  await entering
}
