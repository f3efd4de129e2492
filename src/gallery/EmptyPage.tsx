/*
 * Shows the empty states of the kinds in TYPES at one height, then one with a press handler, and a
 * skeleton of three rows.
 */
import { PageFrame } from '@/design/page/PageFrame'
import { type EmptyKind, EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'

/**
 * A new EmptyKind doesn't appear here by itself; it must be added by hand.
 */
const TYPES: EmptyKind[] = ['content', 'order', 'product', 'data', 'imChatHistory']

function EmptyPage() {
  return (
    <PageFrame title="空状态与占位">
      {TYPES.map((type) => (
        <EmptyState key={type} type={type} height={250} />
      ))}
      <EmptyState type="order" height={320} onPress={() => {}} />
      <ListSkeleton rows={3} />
    </PageFrame>
  )
}

export default definePage({ view: EmptyPage })
