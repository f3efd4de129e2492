import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Messaging } from '@/core/messaging/Messaging'
import { LoginSession } from '@/core/session/LoginSession'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { nav } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { find, useController } from '@/platform/registry'
import styles from './GroupInvitation.module.css'
import { sampleMessages } from './sampleMessages'

/** Invites the user to the chat group that the operator advertises. */
export const GroupInvitation = observer(function GroupInvitation() {
  const { isLoggedIn } = useController(LoginSession)
  useEffect(() => {
    if (isLoggedIn) void loadAhead()
  }, [isLoggedIn])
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

/** Imported on demand, since the first screen must not load the messaging code. */
const load = () => import('./enterSpeakGroup')

/** Loads the module once messaging is there, so that the group opens without a network too. */
const loadAhead = () =>
  fetchAhead(async () => {
    await find(Messaging).ready()
    return load()
  })

let isEntering = false

async function enter() {
  if (isEntering) return
  isEntering = true
  try {
    const { enterSpeakGroup } = await whileLoading(load)
    await enterSpeakGroup()
  } catch (error) {
    console.warn('Entering the group of the home tab:', error)
    toast('进入群聊失败')
  } finally {
    isEntering = false
  }
}
