import { useMemo, useReducer } from 'react'

/** Like `useState`, but it begins anew with each other `owner`: for views that are used again for another one. */
export function useStateOf<T>(owner: unknown, initial: T): [T, (value: T) => void] {
  const [, draw] = useReducer((times: number) => times + 1, 0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another initial value changes nothing, as in `useState`
  const state = useMemo(() => ({ value: initial }), [owner])
  const set = (value: T) => {
    state.value = value
    draw()
  }
  return [state.value, set]
}
