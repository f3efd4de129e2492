import * as z from 'zod/mini'
import { flagIn, numberIn, textIn } from '@/platform/text/valueIn'
import { readTime } from '@/platform/time/readTime'
import { readJson } from '../readJson'

/**
 * What the server's records are made of. Servers write them in many ways: null or nothing, a number as a text, an empty
 * text or {} for none, a word that only newer versions know. So each value is read for itself, and one that is missing
 * or makes no sense takes its default. Only `needed`, `numeric` and `exact` refuse the record that holds them: for that
 * without which it means nothing, and for what somebody pays.
 *
 * Records are plain data with the server's key names: read again from their own JSON they are the same. No DOM here:
 * the local server imports them too. The builders are marked as free of side effects, so that the build drops the
 * records that nobody uses.
 */
type Schema<T> = z.ZodMiniType<T>

const isObject = (given: unknown): given is Record<string, unknown> =>
  typeof given === 'object' && given !== null && !Array.isArray(given)
/** Where there is no list or record, some servers write an empty one, or the other's emptiness, or an empty text. */
const isNothing = (given: unknown) => !given || (typeof given === 'object' && !Object.keys(given).length)

const converted = /*#__NO_SIDE_EFFECTS__*/ <T>(
  convert: (given: unknown) => unknown,
  schema: Schema<T>,
): Schema<T> => z.pipe(z.transform(convert), schema)

/** `schema`, with a default for what the server leaves out. What can't be read fails. */
export const filled = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>, missing: T): Schema<T> =>
  converted((given) => given ?? missing, schema)

/** null stands for what the server leaves out. What can't be read fails. */
export const orNull = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T | null> =>
  filled(z.nullable(schema), null)

// ---- single values; each `…Of` takes what stands for a missing one ----

const atom = /*#__NO_SIDE_EFFECTS__*/ <T, M>(read: (given: unknown) => T | null, missing: M): Schema<T | M> =>
  z.transform((given: unknown) => read(given) ?? missing)

export const textOf = /*#__NO_SIDE_EFFECTS__*/ <M>(missing: M) => atom(textIn, missing)
export const text = textOf('')
/** Up to 19 digits, sent as a number or as a text. A number here would lose the last of them. */
export const id = text
/** A text without which the record is worth nothing. */
export const needed = /*#__PURE__*/ id.check(/*#__PURE__*/ z.minLength(1))

/** One of these words, written just so. `other` stands for those that only newer versions know. */
export const oneOf = /*#__NO_SIDE_EFFECTS__*/ <const T extends string, O extends string>(
  words: readonly T[],
  other: O,
  missing: T | O = other,
): Schema<T | O> =>
  z.pipe(
    textOf<string>(missing),
    z.transform((word) => words.find((one) => one === word) ?? other),
  )

export const numberOf = /*#__NO_SIDE_EFFECTS__*/ <M>(missing: M) => atom(numberIn, missing)
export const number = numberOf(0)
/** null: not known, which isn't 0. */
export const amount = numberOf(null)

const wholeIn = (given: unknown) => {
  const read = numberIn(given)
  return read === null ? null : Math.trunc(read)
}
/** Any number, without its fraction. */
export const wholeOf = /*#__NO_SIDE_EFFECTS__*/ <M>(missing: M) => atom(wholeIn, missing)
export const whole = wholeOf(0)
export const wholeAmount = wholeOf(null)

/** A number that must be there. */
export const numeric = converted(numberIn, z.number())
/** 0 when it is missing. One that can't be read refuses the record: nobody pays what was guessed. */
export const exact = filled(numeric, 0)

export const flagOf = /*#__NO_SIDE_EFFECTS__*/ <M>(missing: M) => atom(flagIn, missing)
export const flag = flagOf(false)
/** Anything but a plain `true` is a no: for what decides whether an order is paid. */
export const onlyTrue: Schema<boolean> = /*#__PURE__*/ z.transform((given: unknown) => given === true)

/** A date and time as the server wrote it, for `readTime`; empty when there is none that can be read. */
export const time = atom(
  (given) => (typeof given === 'string' && !Number.isNaN(readTime(given)) ? given : null),
  '',
)

/** An object whose keys the server chooses. */
export const keyed: Schema<Record<string, unknown>> = /*#__PURE__*/ z.transform((given: unknown) =>
  isObject(given) ? given : {},
)
export const raw = atom((given) => given, null)

// ---- records in records ----

function readable<T>(schema: Schema<T>, value: unknown): { value: T } | null {
  const result = schema.safeParse(value)
  if (result.success) return { value: result.data }
  const { path, code } = result.error.issues[0]!
  console.warn(`Left out what could not be read (${path.join('.') || 'value'}: ${code})`)
  return null
}

const isThere = (entry: unknown) => entry === 0 || !isNothing(entry)
/**
 * How many entries came in a list, with those that can't be read. None where a server has written only null into it.
 */
export const cameIn = (list: unknown) => (Array.isArray(list) && list.some(isThere) ? list.length : 0)

/** Entries that can't be read are left out and logged: a new state of one order hides no other order. */
export const listOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T[]> =>
  z.transform((given: unknown) =>
    (Array.isArray(given) ? given : []).filter(isThere).flatMap((entry) => {
      const read = readable(schema, entry)
      return read ? [read.value] : []
    }),
  )
/** null where there is no list at all, which isn't an empty one. */
export const listOrNull = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T[] | null> =>
  converted((given) => (Array.isArray(given) ? given : null), z.nullable(listOf(schema)))

/** Entries that are read all or none: with one left out, the sums beside them would be wrong. */
export const wholeListOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T[]> =>
  converted(
    (given) => (Array.isArray(given) ? given.filter(isThere) : isNothing(given) ? [] : given),
    z.array(schema),
  )

/** A part that a record can do without; null when it is missing or can't be read. */
export const partOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T | null> =>
  atom((given) => (isNothing(given) ? null : (readable(schema, given)?.value ?? null)), null)

/** null also for a record without an `id`: so some servers say that there is none. */
export const orNone = /*#__NO_SIDE_EFFECTS__*/ <T extends { id: string }>(
  schema: Schema<T>,
): Schema<T | null> =>
  z.pipe(
    partOf(schema),
    z.transform((record) => (record?.id ? record : null)),
  )

/** A record that is read from nothing when it is missing: each of its fields has its default. */
export const orEmpty = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T> =>
  converted((given) => (isObject(given) ? given : {}), schema)

/** A record that comes as JSON text. */
export const jsonOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T> =>
  z.pipe(
    z.transform((value, { issues }) => {
      if (typeof value !== 'string') return value
      try {
        return readJson(value)
      } catch {
        issues.push({ code: 'custom', message: 'no JSON', input: value })
      }
    }),
    schema,
  )

/** A list that may come as its JSON text; empty when it is missing or is neither. */
export const looseListOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T[]> =>
  z.pipe(
    partOf(jsonOf(listOf(schema))),
    z.transform((list) => list ?? []),
  )
