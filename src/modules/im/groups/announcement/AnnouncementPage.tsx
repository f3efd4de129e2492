/*
 * Shows a group's announcement and lets the owner and administrators rewrite it in place. The
 * controller's type decides the mode: it sets whether the field can be edited, where the focus
 * goes and which buttons stand in the footer. Somebody who loses the right while writing falls
 * back to reading: the buttons go and the published text returns. Text and publisher appear once
 * the group's info is there.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { GrowingField } from '@/design/form/GrowingField'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { momentPattern } from '@/modules/im/messages/time/datePatterns'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { AnnouncementController } from './AnnouncementController'
import styles from './AnnouncementPage.module.css'

const AnnouncementPage = observer(function AnnouncementPage() {
  const controller = useController(AnnouncementController)
  return (
    <PageFrame
      appBar={<AppBar title={imTexts.groupAc} background="#fff" />}
      background="#fff"
      padding={[0, 15, 0, 15]}
      footer={<Buttons />}
    >
      {controller.group.groupInfo && (
        <>
          <Publisher />
          <Announcement />
        </>
      )}
    </PageFrame>
  )
})

/**
 * Draws nothing if the publisher isn't known.
 */
const Publisher = observer(function Publisher() {
  const { publisher, group } = useController(AnnouncementController)
  if (!publisher) return null
  // Can't be missing here: the publisher is derived from the same groupInfo, so having one means
  // having the other.
  const { notificationUpdateTime } = group.groupInfo!
  return (
    <header className={styles.publisher}>
      <AvatarView url={publisher.faceURL} nickname={publisher.nickname} size={42} />
      <div>
        <h2>{publisher.nickname}</h2>
        <p>{notificationUpdateTime > 0 && formatTime(notificationUpdateTime, momentPattern())}</p>
      </div>
    </header>
  )
})

const Announcement = observer(function Announcement() {
  const controller = useController(AnnouncementController)
  const isWriting = controller.type === 'publish'
  const field = useRef<HTMLTextAreaElement>(null)
  // Runs after the field is drawn and again when the mode changes, not at each keystroke, so the
  // caret isn't moved while the user types. In a group without an announcement, somebody who may
  // edit starts in publish mode and gets the focus at once.
  useEffect(() => {
    const { current } = field
    if (!isWriting) return current!.blur()
    current!.focus()
    // Both ends at the text's length put the caret after the last character, with nothing
    // selected. An existing text of 12 characters gives 12, 12.
    current!.setSelectionRange(current!.value.length, current!.value.length)
  }, [isWriting])
  // The same field serves reading and writing, so changing the mode keeps the element that the ref
  // and the effect rely on.
  return (
    <GrowingField
      ref={field}
      className={styles.text}
      value={controller.text}
      readOnly={!isWriting}
      aria-label={imTexts.groupAc}
      onChange={({ target }) => controller.write(target.value)}
    />
  )
})

/**
 * Readers get no buttons, and an existing announcement must first be opened with the edit button.
 * Cancel and publish both ask before they act, so a press alone changes nothing.
 */
const Buttons = observer(function Buttons() {
  const controller = useController(AnnouncementController)
  if (controller.type === 'readOnly') return null
  if (controller.type === 'edit')
    return <GradientButton onPress={() => controller.edit()}>编辑</GradientButton>
  return (
    <>
      <GradientButton background="#eee" color="var(--color-label)" onPress={() => controller.cancel()}>
        {imTexts.cancel}
      </GradientButton>
      <GradientButton onPress={() => controller.publish()}>发布</GradientButton>
    </>
  )
})

export default definePage<'/group_ac'>({
  bind: (args) => lazyPut(AnnouncementController, () => new AnnouncementController(args)),
  view: AnnouncementPage,
})
