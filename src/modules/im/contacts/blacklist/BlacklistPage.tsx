/*
 * Draws the blocked people that BlacklistLogic holds and hands each removal back to it, so the
 * page keeps no state of its own. While `blacklist` is falsy the frame stays bare; the empty text
 * can come only with a list.
 */
import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { BlacklistLogic } from './BlacklistLogic'
import { BlockedPeople } from './BlockedPeople'

const BlacklistPage = observer(function BlacklistPage() {
  const logic = useController(BlacklistLogic)
  return (
    <PageFrame title={StrRes.blacklist} padding={0}>
      {logic.blacklist && (
        <BlockedPeople
          people={logic.blacklist}
          emptyText={StrRes.blacklistEmpty}
          onRemove={(blocked) => logic.removeFromBlacklist(blocked)}
        />
      )}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(BlacklistLogic), view: BlacklistPage })
