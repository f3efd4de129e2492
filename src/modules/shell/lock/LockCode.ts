import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import * as z from 'zod/mini'

/** What the phone keeps of the unlock code: enough to check an entered code, but not the code itself. */
export const LockCode = z.object({ salt: z.string(), hash: z.string(), length: z.int().check(z.gte(1)) })
export type LockCode = z.infer<typeof LockCode>

export const hashOf = (code: string, salt: string) => bytesToHex(sha256(utf8ToBytes(salt + code)))
