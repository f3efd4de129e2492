/*
 * Shows the people the user has blocked, and passes a removal on to the controller, which asks for
 * confirmation first.
 */
import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { BlockedPeople } from '@/modules/im/views/BlockedPeople'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BlacklistController } from './BlacklistController'

const BlacklistPage = observer(function BlacklistPage() {
  const controller = useController(BlacklistController)
  // Before the first read the value is undefined and the page stays blank. null shows the notice,
  // and an empty array, being truthy, reaches `BlockedPeople` with its text for an empty list.
  return (
    <PageFrame title={imTexts.blacklist} padding={0}>
      {controller.blacklist === null && <NotHereYet />}
      {controller.blacklist && (
        <BlockedPeople
          people={controller.blacklist}
          emptyText={imTexts.blacklistEmpty}
          onRemove={(blocked) => controller.removeFromBlacklist(blocked)}
        />
      )}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(BlacklistController), view: BlacklistPage })
