import { useComposedText } from '@/design/form/useComposedText'
import { MAX_NAME_LENGTH } from './maxNameLength'

/** For the field of a group's name, or of one's own in it. */
export const useNameText = (controller: { name: string }) =>
  useComposedText(
    controller.name,
    (name) => {
      controller.name = name
    },
    MAX_NAME_LENGTH,
  )
