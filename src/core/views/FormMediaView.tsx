import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { XSelectedMediaWidget } from '@/x_app_design/media/picker/XSelectedMediaWidget'
import type { FormMedia } from '../storage/FormMedia'

type Look = Pick<ComponentProps<typeof XSelectedMediaWidget>, 'limit' | 'caption' | 'addAt'>

/** The photos and videos of a form, where more are added. */
export const FormMediaView = observer(function FormMediaView({
  of: media,
  ...look
}: Look & { of: FormMedia }) {
  return (
    <XSelectedMediaWidget
      {...look}
      items={media.files}
      failed={media.failed}
      onChange={(files) => media.choose(files)}
    />
  )
})
