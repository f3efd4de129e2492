import { Circle, Image, Link, type LucideIcon, MessageCircle } from 'lucide-react'
import type { Episode } from '@/api/records/drama/Episode'
import { dramaInvitation } from '@/core/sharing/dramaInvitation'
import { weChatAccess } from '@/core/sharing/weChatAccess'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { toast } from '@/design/overlay/feedback'
import { copy } from '@/design/text/copy'
import { nav } from '@/platform/navigation'
import { ShareWay } from './ShareWay'
import { ShortVideoPoster } from './ShortVideoPoster'
import styles from './shareDrama.module.css'

interface Way {
  label: string
  icon: LucideIcon
  color: string
  share: (episode: Episode) => unknown
  /** True if the sheet stays open, so that the user can share several times. */
  isRepeatable?: true
}

const WAYS: Way[] = [
  {
    label: '微信',
    icon: MessageCircle,
    color: '#04cf64',
    share: ({ title }) => weChatAccess.shareDrama(title),
    isRepeatable: true,
  },
  { label: '朋友圈', icon: Circle, color: '#7ed321', share: () => toast('暂不支持分享到朋友圈') },
  { label: '海报分享', icon: Image, color: '#ffa000', share: ShortVideoPoster.show },
  { label: '复制链接', icon: Link, color: '#8a5af7', share: ({ title }) => copy(dramaInvitation(title).url) },
]

/** A sheet with the ways to share an episode. The caller pauses the film first. */
export const shareDrama = (episode: Episode) =>
  nav.show(
    (close) => (
      <SheetFrame title="分享至" onClose={close}>
        <div className={styles.ways}>
          {WAYS.map(({ share, isRepeatable, ...way }) => (
            <ShareWay
              key={way.label}
              {...way}
              onPress={() => {
                if (!isRepeatable) close()
                void share(episode)
              }}
            />
          ))}
        </div>
      </SheetFrame>
    ),
    { kind: 'sheet' },
  )
