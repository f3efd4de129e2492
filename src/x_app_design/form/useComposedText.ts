import { type ChangeEvent, type CompositionEvent, useState } from 'react'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * The props of a text field that acts on what is written in it. While a Chinese word is still being put together from
 * letters, only the field itself shows them.
 */
export function useComposedText(value: string, onChange?: (text: string) => void) {
  const [composing, setComposing] = useState<string | null>(null)
  return {
    value: composing ?? value,
    onChange: ({ target }: ChangeEvent<Field>) =>
      composing === null ? onChange?.(target.value) : setComposing(target.value),
    onCompositionStart: ({ currentTarget }: CompositionEvent<Field>) => setComposing(currentTarget.value),
    onCompositionEnd: ({ currentTarget }: CompositionEvent<Field>) => {
      setComposing(null)
      onChange?.(currentTarget.value)
    },
  }
}
