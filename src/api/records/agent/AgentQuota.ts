import * as z from 'zod/mini'
import { whole, wholeOf } from '../atoms'

/** What somebody may use of the agent in a month, and has used. Money is in fen; a limit below 1 is none. */
export const AgentQuota = z.object({
  monthlyTokenLimit: whole,
  monthlyCostLimitFen: whole,
  usedTokensThisMonth: whole,
  usedCostFenThisMonth: whole,
  totalTokensUsed: whole,
  totalCostFenUsed: whole,
  /** The day of the month on which it starts anew. */
  resetDay: wholeOf(1),
  /** 1: the limits apply. */
  quotaEnabled: whole,
})
export type AgentQuota = z.infer<typeof AgentQuota>
