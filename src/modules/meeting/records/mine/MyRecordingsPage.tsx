import { Film } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { NothingHere } from '../NothingHere'
import { MyRecordingsController } from './MyRecordingsController'
import { RecordingCard } from './RecordingCard'

const MyRecordingsPage = observer(function MyRecordingsPage() {
  const mine = useController(MyRecordingsController)
  return (
    <PageFrame
      title="我的录制"
      padding={[4, 16, 4, 16]}
      paging={mine.recordings}
      onRefresh={() => mine.refresh()}
    >
      <LoadedView of={mine.recordings} waiting={<ListSkeleton picture={32} />}>
        {(recordings) =>
          recordings.length ? (
            <LongList items={recordings}>
              {(recording) => <RecordingCard key={recording.id} recording={recording} />}
            </LongList>
          ) : (
            <NothingHere icon={Film}>暂无录制记录</NothingHere>
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(MyRecordingsController), view: MyRecordingsPage })
