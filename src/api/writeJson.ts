import { uuid } from '@/platform/device/uuid'

/** Marks a long number on its way into JSON. It is random, so no user's text can contain it. */
const LONG = `${uuid()}:`

/**
 * The counterpart of `readJson`: a bigint becomes a number with all its digits. `change` may give another value for
 * each that isn't one.
 */
export function writeJson(value: unknown, change = (one: unknown) => one): string {
  const text = JSON.stringify(value, (_, one) => (typeof one === 'bigint' ? `${LONG}${one}` : change(one)))
  return text.replaceAll(new RegExp(`"${LONG}(\\d+)"`, 'g'), '$1')
}
