import { EmptyState } from '@/x_app_design/state/EmptyState'

export const NoHits = () => <EmptyState type="imChatHistory" />
