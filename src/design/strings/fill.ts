/** Puts the values in the places that a text marks with `%s`, in order; a missing one leaves its place empty. */
export function fill(text: string, ...values: (string | number)[]): string {
  let next = 0
  return text.replaceAll('%s', () => String(values[next++] ?? ''))
}
