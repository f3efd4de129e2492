import { observer } from 'mobx-react-lite'
import { Messaging } from '@/core/messaging/Messaging'
import { LoginSession } from '@/core/session/LoginSession'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { PendingPage } from '@/design/page/PendingPage'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage, PageOutlet } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'

/** The messages tab. The code for messages is loaded only if a user is signed in. */
const ConversationPage = observer(function ConversationPage() {
  const { isLoggedIn } = useController(LoginSession)
  const messaging = useController(Messaging)
  if (isLoggedIn && !messaging.hasNoStore)
    return <PageOutlet load={loadConversations} pending={(retry) => <PendingPage onRetry={retry} />} />
  return (
    <PageFrame appBar={<AppBar title="消息" showBack={false} />} background="#fff">
      {isLoggedIn ? (
        <EmptyState
          type="failed"
          hint="手机存储已满或被禁用，无法保存消息"
          buttonText="重新加载"
          onPress={() => messaging.login()}
        />
      ) : (
        <EmptyState type="data" />
      )}
    </PageFrame>
  )
})

async function loadConversations() {
  const [view] = await Promise.all([import('./ConversationsView'), find(Messaging).ready()])
  return view
}

export default definePage({ view: ConversationPage })
