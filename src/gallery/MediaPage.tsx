/*
 * Tries out the viewers, pickers and small media helpers on bundled sample files. Thumbnails open
 * the chat viewer at their own position, because the buttons are made from the same SOURCES array
 * that the viewer receives. Other buttons open sixty pictures, a lighter look, the pickers and a
 * video with a player of its own. Files chosen in the strip below are held in the page's state.
 */
import { useState } from 'react'
import { chooseFromAlbum } from '@/design/media/picker/chooseFromAlbum'
import { SelectedMedia } from '@/design/media/picker/SelectedMedia'
import { singleMediaSheet } from '@/design/media/picker/singleMediaSheet'
import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { openViewer } from '@/design/media/viewer/openViewer'
import { previewLook } from '@/design/media/viewer/viewerLook'
import { toast } from '@/design/overlay/feedback'
import { PageFrame } from '@/design/page/PageFrame'
import { fileIcon } from '@/modules/im/messages/media/fileIcon'
import { openChatViewer } from '@/modules/im/messages/media/openChatViewer'
import { PreloadedVideoPage } from '@/modules/im/messages/media/PreloadedVideoPage'
import { smallMapUrl } from '@/modules/im/messages/media/smallMapUrl'
import { definePage } from '@/platform/navigation'
import { VideoPlayer } from '@/platform/player'
import styles from './gallery.module.css'

const sample = (name: string) => `/media/samples/${name}`
/**
 * heroTag is the React key of a thumbnail and also its data-hero attribute, so it must be unique
 * within this list.
 */
const SOURCES: MediaSource[] = [
  { url: sample('hill.jpg'), thumbnail: sample('hill.jpg'), heroTag: 'hill' },
  { url: sample('sea.jpg'), thumbnail: sample('sea.jpg'), heroTag: 'sea' },
  { url: sample('camp.jpg'), thumbnail: sample('camp.jpg'), heroTag: 'camp' },
  { url: sample('sea-wide.mp4'), thumbnail: sample('sea.jpg'), heroTag: 'video', isVideo: true },
]
/**
 * Leaves the three pictures without the video. SIXTY picks from them with at % 3, so that divisor
 * must follow the number of pictures here. For example, at 31 gives 31 % 3 = 1, the second
 * picture, with ?31 added: the sixty urls differ although they lead to three files, while the
 * thumbnails keep the plain url.
 */
const PICTURES = SOURCES.filter(({ isVideo }) => !isVideo)
/** Many pictures, as in a chat after a long holiday. */
const SIXTY = Array.from({ length: 60 }, (_, at) => ({
  url: `${PICTURES[at % 3]!.url}?${at}`,
  thumbnail: PICTURES[at % 3]!.url,
}))

/**
 * Creates a new player for each tap and starts loading before the page opens, so the page receives
 * a player that already has its video.
 */
function playAlone() {
  const player = new VideoPlayer()
  player.load(sample('city-wide.mp4'))
  PreloadedVideoPage.open({ player })
}

function MediaPage() {
  // The page owns the list and SelectedMedia hands back a new one through onChange. The second
  // file is passed as the failed one, so that look appears only once two files are chosen; before
  // that chosen[1] is undefined.
  const [chosen, setChosen] = useState<File[]>([])
  const onLongPress = () => toast('长按')
  // Choosing a single picture can end without a file, and the toast then says so instead of giving
  // a name. The limit of six is written twice below, as a number and within the caption, and both
  // must change together.
  return (
    <PageFrame title="图片与视频">
      <div className={styles.pictures}>
        {SOURCES.map(({ thumbnail, heroTag }, at) => (
          <button
            key={heroTag}
            type="button"
            aria-label={heroTag}
            onClick={() => openChatViewer({ sources: SOURCES, initialIndex: at, onLongPress })}
          >
            <img src={thumbnail} alt="" data-hero={heroTag} />
          </button>
        ))}
      </div>
      <div className={styles.list}>
        <button type="button" onClick={() => openChatViewer({ sources: SIXTY, initialIndex: 30 })}>
          六十张照片
        </button>
        <button
          type="button"
          onClick={() => openViewer({ sources: PICTURES, look: previewLook, onLongPress })}
        >
          轻量预览
        </button>
        <button type="button" onClick={async () => toast((await singleMediaSheet())?.name ?? '没有选择')}>
          一张图片
        </button>
        <button type="button" onClick={() => chooseFromAlbum({ limit: 9 })}>
          相册
        </button>
        <button type="button" onClick={playAlone}>
          单独播放
        </button>
      </div>
      <SelectedMedia
        items={chosen}
        onChange={setChosen}
        limit={6}
        caption={'添加图片\n(最多6张)'}
        addAt="start"
        failed={chosen[1]}
      />
      <div className={styles.line}>
        {['a.pdf', 'b.docx', 'c.xlsx', 'd.ppt', 'e.zip', 'f.txt'].map((name) => (
          <img key={name} src={fileIcon(name)} alt={name} width={42} />
        ))}
      </div>
      <img src={smallMapUrl(31.2304, 121.4737)} alt="" width={220} />
    </PageFrame>
  )
}

export default definePage({ view: MediaPage })
