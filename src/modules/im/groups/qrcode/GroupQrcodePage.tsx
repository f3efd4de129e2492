import { observer } from 'mobx-react-lite'
import { Codes } from '@/core/codes/Codes'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { QrCode } from '@/design/QrCode'
import { imTexts } from '@/design/strings/imTexts'
import { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { definePage } from '@/platform/navigation'
import { put, useController } from '@/platform/registry'
import styles from './GroupQrcodePage.module.css'

/** The code of a group. Whoever scans it finds the group. */
const GroupQrcodePage = observer(function GroupQrcodePage() {
  const { groupID, groupInfo } = useController(GroupProfile)
  return (
    <PageFrame
      appBar={<AppBar title={imTexts.groupQrcode} background="#fff" />}
      background="var(--im-page)"
      padding={[22, 0, 22, 0]}
    >
      <section className={styles.card}>
        <AvatarView url={groupInfo?.faceURL} nickname={groupInfo?.groupName} isGroup size={80} />
        <h2>{groupInfo?.groupName}</h2>
        <p>{imTexts.groupQrcodeHint}</p>
        <QrCode text={Codes.ofGroup(groupID)} level="L" margin={0} className={styles.code} />
      </section>
    </PageFrame>
  )
})

export default definePage<'/group_qrcode'>({
  bind: ({ groupID }) => put(GroupProfile, groupProfileOf(groupID)),
  view: GroupQrcodePage,
})
