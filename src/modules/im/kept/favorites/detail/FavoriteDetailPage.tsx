import { Ellipsis } from 'lucide-react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FavoriteFile } from '../views/FavoriteFile'
import { FavoriteThumbnail } from '../views/FavoriteThumbnail'
import { FavoriteVoiceBubble } from '../views/FavoriteVoiceBubble'
import { FavoriteDetailController } from './FavoriteDetailController'
import styles from './FavoriteDetailPage.module.css'

function FavoriteDetailPage() {
  const controller = useController(FavoriteDetailController)
  const { senderName, senderInitial, senderFaceUrl, timeLabel } = controller.item
  const more = (
    <button type="button" className={styles.more} aria-label="更多" onClick={() => controller.openActions()}>
      <Icon of={Ellipsis} />
    </button>
  )
  return (
    <PageFrame appBar={<AppBar title="详情" actions={more} />} background="#fff" padding={[0, 15, 0, 15]}>
      <header className={styles.sender}>
        <AvatarView size={40} url={senderFaceUrl} nickname={senderInitial} />
        <div>
          <h2>{senderName}</h2>
          <time>{timeLabel}</time>
        </div>
      </header>
      <Content controller={controller} />
    </PageFrame>
  )
}

function Content({ controller }: { controller: FavoriteDetailController }) {
  const { item } = controller
  switch (item.contentType) {
    case 'image':
    case 'video':
      return (
        <button
          type="button"
          className={styles.open}
          aria-label="查看"
          onClick={() => controller.openMedia()}
        >
          <FavoriteThumbnail item={item} heroTag={item.id} className={styles.media} />
        </button>
      )
    case 'voice':
      return <FavoriteVoiceBubble item={item} />
    case 'file':
      return (
        <button type="button" className={styles.open} onClick={() => controller.openFile()}>
          <FavoriteFile item={item} />
        </button>
      )
    case 'text':
      return <p className={styles.text}>{item.content}</p>
  }
}

export default definePage<'/chat/favorite_detail'>({
  bind: ({ item, isFeatured = false }) =>
    lazyPut(FavoriteDetailController, () => new FavoriteDetailController(item, isFeatured)),
  view: FavoriteDetailPage,
})
