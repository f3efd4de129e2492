import { Aperture, Clapperboard, Download, type LucideIcon, MessageCircle } from 'lucide-react'
import { useRef } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { Poster } from '@/core/sharing/Poster'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import { QrCode } from '@/design/QrCode'
import { nav } from '@/platform/navigation'
import { settings } from '@/settings'
import { ShareWay } from './ShareWay'
import styles from './ShortVideoPoster.module.css'

interface Action {
  label: string
  icon: LucideIcon
  color: string
  send: (picture: Blob) => unknown
  /** True if the action closes the poster. */
  isLast?: true
}

const ACTIONS: Action[] = [
  { label: '分享海报', icon: Download, color: '#ffa000', send: Poster.share, isLast: true },
  { label: '微信', icon: MessageCircle, color: '#04cf64', send: weChatAccess.sharePictureToChat },
  { label: '朋友圈', icon: Aperture, color: '#7ed321', send: weChatAccess.sharePictureToMoments },
]

/** Shows a picture that recommends a drama. Its QR code opens the application. */
export const ShortVideoPoster = {
  show: (episode: Episode) =>
    nav.show((close) => <EpisodePoster episode={episode} onClose={() => close()} />, { kind: 'cover' }),
}

function EpisodePoster({ episode, onClose }: { episode: Episode; onClose: () => void }) {
  const poster = useRef<HTMLDivElement>(null)
  const { title, coverUrl, dramaCount } = episode
  const run = async ({ send, isLast }: Action) => {
    const picture = await Poster.draw(poster.current!)
    if (picture) void send(picture)
    if (isLast) onClose()
  }
  return (
    <div
      className={styles.backdrop}
      onClick={({ target }) => {
        if (!(target as Element).closest('button')) onClose()
      }}
    >
      <div ref={poster} className={styles.picture}>
        <div className={styles.poster}>
          <h2>{title}</h2>
          <p>已完结 共{dramaCount}集</p>
          {coverUrl ? (
            <NetworkPicture src={coverUrl} eager className={styles.cover} />
          ) : (
            <span className={styles.cover} />
          )}
          <footer>
            <div>
              <strong>
                <Icon of={Clapperboard} size={20} />
                岚汀逐浪短剧
              </strong>
              扫码后免费观看全集
            </div>
            <QrCode text={`${settings.webUrl}/app/login`} />
          </footer>
        </div>
      </div>
      <div className={styles.actions}>
        {ACTIONS.map((action) => (
          <ShareWay key={action.label} {...action} onPress={() => run(action)} />
        ))}
      </div>
    </div>
  )
}
