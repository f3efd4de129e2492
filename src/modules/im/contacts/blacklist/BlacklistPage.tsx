import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { LongList } from '@/x_app_design/refresh/LongList'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ContactRow } from '../views/ContactRow'
import { BlacklistLogic } from './BlacklistLogic'
import styles from './BlacklistPage.module.css'
import nobody from './blacklist_empty.svg'

const BlacklistPage = observer(function BlacklistPage() {
  const logic = useController(BlacklistLogic)
  const { blacklist } = logic
  return (
    <PageFrame title={StrRes.blacklist} padding={0}>
      {blacklist?.length === 0 ? (
        <div className={styles.nobody}>
          <img src={nobody} alt="" />
          {StrRes.blacklistEmpty}
        </div>
      ) : (
        <LongList items={blacklist ?? []}>
          {(blocked) => (
            <ContactRow key={blocked.userID} person={blocked}>
              <button
                type="button"
                className={styles.remove}
                onClick={() => logic.removeFromBlacklist(blocked)}
              >
                {StrRes.remove}
              </button>
            </ContactRow>
          )}
        </LongList>
      )}
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(BlacklistLogic), view: BlacklistPage })
