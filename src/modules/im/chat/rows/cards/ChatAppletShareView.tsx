import { AppWindow } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { PictureView } from '@/modules/im/views/PictureView'
import { tapAppletShare } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import styles from './ChatAppletShareView.module.css'
import { cardTexts } from './cardTexts'
import { PosterCard } from './PosterCard'

const placeholder = <Icon of={AppWindow} size={48} weight={1} />

export function ChatAppletShareView({ message }: RowProps) {
  const { title, content, imageUrl } = cardTexts(message)
  return (
    <PosterCard title={title || '小程序'} content={content} onPress={() => tapAppletShare(message)}>
      <PictureView
        className={styles.picture}
        addresses={[imageUrl.trim()]}
        label=""
        waiting={placeholder}
        broken={placeholder}
      />
    </PosterCard>
  )
}
