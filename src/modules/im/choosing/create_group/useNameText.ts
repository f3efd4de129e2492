import { useComposedText } from '@/design/form/useComposedText'
import { MAX_NAME_LENGTH } from './maxNameLength'

/** The text handling for the field of a group's name, or of the user's name in it. */
export const useNameText = (controller: { name: string }) =>
  useComposedText(
    controller.name,
    (name) => {
      controller.name = name
    },
    MAX_NAME_LENGTH,
  )
