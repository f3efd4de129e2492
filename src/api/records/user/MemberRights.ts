import * as z from 'zod/mini'
import { listOf, text } from '../atoms'

const Privilege = z.object({ rightIcon: text, privilegeName: text, illustrate: text })
export type Privilege = z.infer<typeof Privilege>

/** What a membership brings. Whether the user has one stands in their `Member` record. */
export const MemberRights = z.object({ privileges: listOf(Privilege) })
