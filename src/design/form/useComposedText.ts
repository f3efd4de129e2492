import { type ChangeEvent, type CompositionEvent, useState } from 'react'
import { firstCharacters } from '@/platform/text/firstCharacters'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * The props of a text field that acts on what is written in it. While a Chinese word is still being put together from
 * letters, only the field itself shows them. It takes no more than `most` characters.
 */
export function useComposedText(
  value: string,
  onChange?: (text: string) => void,
  most = Number.POSITIVE_INFINITY,
) {
  const [composing, setComposing] = useState<string | null>(null)
  const change = (text: string) => onChange?.(firstCharacters(text, most))
  return {
    value: composing ?? value,
    onChange: ({ target }: ChangeEvent<Field>) =>
      composing === null ? change(target.value) : setComposing(target.value),
    onCompositionStart: ({ currentTarget }: CompositionEvent<Field>) => setComposing(currentTarget.value),
    onCompositionEnd: ({ currentTarget }: CompositionEvent<Field>) => {
      setComposing(null)
      change(currentTarget.value)
    },
  }
}
