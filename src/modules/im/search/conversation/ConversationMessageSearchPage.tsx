import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { imTexts } from '@/design/strings/imTexts'
import { Highlighted } from '@/design/text/Highlighted'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { hitTime } from '../hitTime'
import { jumpToMessage } from '../jumpToMessage'
import { messagePreview } from '../messagePreview'
import { HitRow, HitTitle } from '../views/HitRow'
import { NoHits } from '../views/NoHits'
import { SearchField } from '../views/SearchBar'
import { ConversationMessageSearchController } from './ConversationMessageSearchController'
import styles from './ConversationMessageSearchPage.module.css'

const ConversationMessageSearchPage = observer(function ConversationMessageSearchPage() {
  const controller = useController(ConversationMessageSearchController)
  const { messages, keyword, conversationID, conversationName } = controller
  const cancel = (
    <button type="button" className={styles.cancel} onClick={() => nav.back()}>
      {imTexts.cancel}
    </button>
  )
  return (
    <PageFrame
      background="#fff"
      padding={0}
      appBar={
        <>
          <TitleBar title={conversationName} right={cancel} />
          <div className={styles.field}>
            <SearchField controller={controller} />
          </div>
        </>
      }
      paging={messages}
      onRefresh={null}
    >
      <LoadedView of={messages} waiting={!keyword && <NoHits />}>
        {(items) =>
          items.length === 0 ? (
            <NoHits />
          ) : (
            <LongList items={items}>
              {(message, at) => (
                <ConversationMessageRow
                  key={message.clientMsgID}
                  message={message}
                  keyword={keyword}
                  isLined={at > 0}
                  onPress={() => jumpToMessage(conversationID, message)}
                />
              )}
            </LongList>
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

interface RowProps {
  message: Message
  keyword: string
  isLined: boolean
  onPress: () => void
}

function ConversationMessageRow({ message, keyword, isLined, onPress }: RowProps) {
  const { senderFaceUrl, senderNickname, sendTime, contentType } = message
  const preview = messagePreview(message)
  const isText = contentType === ContentType.text || contentType === ContentType.atText
  return (
    <HitRow faceURL={senderFaceUrl} name={senderNickname} size={36} isLined={isLined} onPress={onPress}>
      <HitTitle name={senderNickname} time={hitTime(sendTime)} />
      <span className={isText ? styles.text : styles.summary}>
        {isText ? <Highlighted text={preview} keyword={keyword} /> : preview}
      </span>
    </HitRow>
  )
}

export default definePage<'/conversation_message_search'>({
  bind: (args) =>
    lazyPut(ConversationMessageSearchController, () => new ConversationMessageSearchController(args)),
  view: ConversationMessageSearchPage,
})
