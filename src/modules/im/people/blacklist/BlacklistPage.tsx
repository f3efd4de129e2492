import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { StrRes } from '@/design/strings/StrRes'
import { BlockedPeople } from '@/modules/im/views/BlockedPeople'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BlacklistController } from './BlacklistController'

const BlacklistPage = observer(function BlacklistPage() {
  const controller = useController(BlacklistController)
  return (
    <PageFrame title={StrRes.blacklist} padding={0}>
      {controller.blacklist && (
        <BlockedPeople
          people={controller.blacklist}
          emptyText={StrRes.blacklistEmpty}
          onRemove={(blocked) => controller.removeFromBlacklist(blocked)}
        />
      )}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(BlacklistController), view: BlacklistPage })
