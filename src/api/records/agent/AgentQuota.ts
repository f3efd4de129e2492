import * as z from 'zod/mini'
import { truncated } from '../atoms'

/** What somebody may use of the agent in a month, and has used. Money is in fen; a limit below 1 is none. */
export const AgentQuota = z.object({
  monthlyTokenLimit: truncated(0),
  monthlyCostLimitFen: truncated(0),
  usedTokensThisMonth: truncated(0),
  usedCostFenThisMonth: truncated(0),
  totalTokensUsed: truncated(0),
  totalCostFenUsed: truncated(0),
  /** The day of the month on which it starts anew. */
  resetDay: truncated(1),
  /** 1: the limits apply. */
  quotaEnabled: truncated(0),
})
export type AgentQuota = z.infer<typeof AgentQuota>
