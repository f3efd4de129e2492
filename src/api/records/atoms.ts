import * as z from 'zod/mini'
import { readTime } from '@/platform/time/readTime'
import { readJson } from '../readJson'

/**
 * What the server's records are made of. A record names only what somebody reads, so that nothing else can fail it. A
 * missing or null value takes its default; what can't be read as what it should be fails the record that holds it: an
 * unknown balance isn't ¥0. Records are plain data with the server's key names: read again from their own JSON they are
 * the same. No DOM here: the local server imports them too.
 *
 * The builders are marked as free of side effects, so that the build drops the records that nobody uses.
 */
type Schema<T> = z.ZodMiniType<T>

const converted = /*#__NO_SIDE_EFFECTS__*/ <T>(
  convert: (value: unknown) => unknown,
  schema: Schema<T>,
): Schema<T> => z.pipe(z.transform(convert), schema)

/** `schema`, with a default for what the server leaves out. */
export const filled = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>, missing: T): Schema<T> =>
  converted((value) => value ?? missing, schema)

/** null stands for what the server leaves out. */
export const orNull = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T | null> =>
  filled(z.nullable(schema), null)

/** Names and codes come as numbers too. */
export const textOf = /*#__NO_SIDE_EFFECTS__*/ (missing: string): Schema<string> =>
  converted((value = null) => {
    if (value === null) return missing
    return typeof value === 'object' ? value : String(value)
  }, z.string())
export const text = textOf('')
/** Up to 19 digits, sent as a number or as a text. A number here would lose the last of them. */
export const id = text
/** A text without which the record is worth nothing. */
export const needed = /*#__PURE__*/ id.check(/*#__PURE__*/ z.minLength(1))

export const flag = filled(z.boolean(), false)
/** Anything but a plain `true` counts as false: for what decides whether an order is paid. */
export const onlyTrue: Schema<boolean> = /*#__PURE__*/ z.catch(z.boolean(), false)
export const raw = filled(z.unknown(), null)

/** A number that must be there. Some servers send it as a text, to lose no decimal. */
export const numeric = converted(
  (value) => (typeof value === 'string' && value.trim() ? Number(value) : value),
  z.number(),
)
export const number = filled(numeric, 0)
/** Any number, without its fraction. */
export const truncated = /*#__NO_SIDE_EFFECTS__*/ (missing: number): Schema<number> =>
  z.pipe(filled(numeric, missing), z.transform(Math.trunc))
export const whole = truncated(0)

/** A number that a record can do without: null when it is missing or can't be read. */
export const amount: Schema<number | null> = /*#__PURE__*/ z.catch(orNull(numeric), null)

/** An amount that is a whole number; null for any other. */
export const wholeAmount: Schema<number | null> = /*#__PURE__*/ z.pipe(
  amount,
  /*#__PURE__*/ z.transform((value) => (Number.isInteger(value) ? value : null)),
)

/** An amount that is 0 when the server leaves it out. */
export const price: Schema<number | null> = filled(amount, 0)

/** A date and time as the server wrote it, for `readTime`; empty when there is none that can be read. */
export const time = converted(
  (value) => (typeof value === 'string' && !Number.isNaN(readTime(value)) ? value : ''),
  z.string(),
)

function readable<T>(schema: Schema<T>, value: unknown): { value: T } | null {
  const result = schema.safeParse(value)
  if (result.success) return { value: result.data }
  const { path, code } = result.error.issues[0]!
  console.warn(`Left out what could not be read (${path.join('.') || 'value'}: ${code})`)
  return null
}

/** Entries that can't be read are left out and logged: a new state of one order hides no other order. */
export const listOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T[]> =>
  converted((value) => {
    if (!Array.isArray(value)) return value ?? []
    return value.flatMap((entry) => {
      const read = readable(schema, entry)
      return read ? [read.value] : []
    })
  }, z.array(z.any()))

/** A part that a record can do without; null when it is missing or can't be read. */
export const partOf = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T | null> =>
  converted((value) => (value ? (readable(schema, value)?.value ?? null) : null), z.nullable(z.any()))

/** null also for a record without an `id`: so some servers say that there is none. */
export const orNone = /*#__NO_SIDE_EFFECTS__*/ <T extends { id: string }>(
  schema: Schema<T | null>,
): Schema<T | null> =>
  z.pipe(
    schema,
    z.transform((record) => (record?.id ? record : null)),
  )

/** A record that is read from nothing when it is missing: each of its fields has its default. */
export const orEmpty = /*#__NO_SIDE_EFFECTS__*/ <T>(schema: Schema<T>): Schema<T> =>
  converted((value) => value ?? {}, schema)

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
