/*
 * Shows the user's stickers in a grid that works in two ways, depending on manage mode. Outside
 * that mode the grid has a cell for adding, and tapping a sticker closes the page. Inside it the
 * adding cell is gone, taps choose stickers, and the footer has a delete button with their number.
 * Taps go to StickerAddController, whose observable state then redraws the page.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { GradientButton } from '@/design/button/GradientButton'
import { PageFrame } from '@/design/page/PageFrame'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { StickerGrid } from '../StickerGrid'
import { StickerAddController } from './StickerAddController'
import styles from './StickerAddPage.module.css'

const StickerAddPage = observer(function StickerAddPage() {
  const controller = useController(StickerAddController)
  // stickerCount is undefined until a list is there. Until then the title has no number and the
  // manage button is left out.
  const { isManageMode, selectedIds, stickerCount } = controller
  const manage = (
    <button type="button" className={styles.manage} onClick={() => controller.onTapManage()}>
      {isManageMode ? '取消' : '整理'}
    </button>
  )
  // The delete button gets no handler while nothing is chosen, so onTapDelete starts with at least
  // one id.
  return (
    <PageFrame
      appBar={
        <TitleBar
          title={stickerCount === undefined ? '添加的单个表情' : `添加的单个表情(${stickerCount})`}
          right={stickerCount !== undefined && manage}
        />
      }
      background="var(--im-page)"
      padding={12}
      footer={
        isManageMode && (
          <GradientButton onPress={selectedIds.length ? () => controller.onTapDelete() : undefined}>
            删除({selectedIds.length})
          </GradientButton>
        )
      }
    >
      <LoadedView of={controller.stickers.list} waiting={<ActivityIndicator className={styles.waiting} />}>
        {(stickers) => (
          <StickerGrid
            stickers={stickers}
            selectedIds={isManageMode ? selectedIds : undefined}
            onStickerTap={(sticker) => controller.onTapSticker(sticker)}
            onAddTap={isManageMode ? undefined : () => controller.onTapAddSticker()}
          />
        )}
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/chat/sticker_add'>({
  bind: () => lazyPut(StickerAddController),
  view: StickerAddPage,
})
