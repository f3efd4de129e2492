import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { SelectedMedia } from '@/design/media/picker/SelectedMedia'
import type { FormMedia } from '../storage/FormMedia'

type Look = Pick<ComponentProps<typeof SelectedMedia>, 'limit' | 'caption' | 'addAt'>

/** The photos and videos of a form, where more are added. */
export const FormMediaView = observer(function FormMediaView({
  of: media,
  ...look
}: Look & { of: FormMedia }) {
  return (
    <SelectedMedia
      {...look}
      items={media.files}
      failed={media.failed}
      onChange={(files) => media.choose(files)}
    />
  )
})
