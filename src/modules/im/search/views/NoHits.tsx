import { EmptyState } from '@/design/state/EmptyState'

export const NoHits = () => <EmptyState type="imChatHistory" />
