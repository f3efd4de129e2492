/*
 * Lists the people and groups of a meeting for reading only. The page is opened with the
 * participants themselves, so the controller loads nothing; it holds them and works out the number
 * for the title.
 */
import { Users } from 'lucide-react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { participantName } from './participantName'
import { ViewParticipantsController } from './ViewParticipantsController'
import styles from './ViewParticipantsPage.module.css'

function ViewParticipantsPage() {
  // The title shows the head count, not the number of rows. The notice for an empty list goes by
  // the rows.
  const { participants, totalCount } = useController(ViewParticipantsController)
  return (
    <PageFrame title={`参会人 (${totalCount})`} background="#fff" padding={0}>
      {participants.length === 0 && (
        <div className={styles.nobody}>
          <Icon of={Users} size={48} weight={1.2} />
          暂无参会人
        </div>
      )}
      {participants.map((participant) => {
        const { userId, faceUrl, isGroup, memberCount } = participant
        // Without a nickname this is 用户 and the first eight characters of the id. The picture and
        // the label get the same name.
        const name = participantName(participant)
        return (
          <div key={userId} className={styles.row}>
            <AvatarView
              url={faceUrl}
              nickname={name}
              isGroup={isGroup}
              className={isGroup ? undefined : styles.person}
            />
            <span>{name}</span>
            {isGroup && <small>({memberCount}人)</small>}
          </div>
        )
      })}
    </PageFrame>
  )
}

/**
 * The participants are handed over when the page opens, and the controller keeps that very array.
 */
export default definePage<'/meeting/view_participants'>({
  bind: (participants) =>
    lazyPut(ViewParticipantsController, () => new ViewParticipantsController(participants)),
  view: ViewParticipantsPage,
})
