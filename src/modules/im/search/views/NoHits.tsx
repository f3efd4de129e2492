import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'

export const NoHits = () => <XDefaultWidget type="imChatHistory" />
