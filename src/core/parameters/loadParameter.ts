import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { readJson } from '@/api/readJson'

/** A parameter that the operator sets on the server, read by its schema. */
export async function loadParameter<T>(
  key: string,
  schema: z.ZodMiniType<T>,
  options?: CallOptions,
): Promise<T> {
  const text = await Apis.baseCommParam({ key }, options)
  return z.parse(schema, readJson(text || 'null'))
}
