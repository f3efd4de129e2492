import { Apis } from '@/api/Apis'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { copy } from '@/design/text/copy'
import type { FavoriteItem } from './FavoriteItem'
import { favoriteDoubts } from './favoriteDoubts'
import { forwardItem } from './forwardItem'

type Action = 'copy' | 'forward' | 'delete'

/**
 * Shows the actions for a kept message and runs the chosen one. Featured messages can't be deleted here. Answers
 * whether the message has been deleted.
 */
export async function showFavoriteActionsSheet(
  item: FavoriteItem,
  { isFeatured = false } = {},
): Promise<boolean> {
  const action = await ActionsSheet.show<Action>({
    title: '操作',
    actions: [
      ...(item.contentType === 'text' ? [{ label: '复制文字', value: 'copy' as const }] : []),
      { label: '转发', value: 'forward' },
      ...(isFeatured ? [] : [{ label: '删除', value: 'delete' as const, color: 'var(--color-error)' }]),
    ],
  })
  if (action === 'copy') await copy(item.content)
  if (action === 'forward') await forwardItem(item, { isFeatured })
  return action === 'delete' && deleteItem(item)
}

async function deleteItem({ id }: FavoriteItem): Promise<boolean> {
  if (!id || !(await askToConfirm({ message: '确定删除该收藏？' }))) return false
  try {
    await Apis.userBookmarkDelete({ id })
  } catch (error) {
    favoriteDoubts.tell()
    throw error
  }
  return true
}
