import { observableShallow } from 'mobx'
import { Apis } from '@/api/Apis'
import { isRefusal } from '@/api/isRefusal'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'

interface PermissionRequest {
  requestId: string
  toolName: string
  toolInput: string | null
}

const decisions = {
  approve: Apis.agentPermissionApprove,
  deny: Apis.agentPermissionDeny,
  alwaysAllow: Apis.agentPermissionAlwaysAllow,
  alwaysDeny: Apis.agentPermissionAlwaysDeny,
}
export type Decision = keyof typeof decisions

/**
 * The tools that the agent may use only if the user allows it. The newest request is asked first, then the one before
 * it.
 */
export class PermissionRequests {
  @observableShallow private accessor open: PermissionRequest[] = []

  get current(): PermissionRequest | undefined {
    return this.open.at(-1)
  }

  ask({ requestId, toolName, toolInput }: AgentSseEvent) {
    // After a reload or a broken connection the server may send the same request again.
    if (!requestId || this.open.some((request) => request.requestId === requestId)) return
    this.open.push({ requestId, toolName: toolName ?? '工具调用', toolInput })
  }

  /** Drops all requests, because the agent no longer waits for an answer. */
  end() {
    this.open = []
  }

  async answer(decision: Decision) {
    const request = this.open.pop()
    if (!request) return
    try {
      await decisions[decision](request.requestId)
    } catch (error) {
      // If the answer didn't arrive, the agent goes on waiting: the request comes back, so that the user can answer
      // again.
      if (!isRefusal(error)) this.open.push(request)
    }
  }
}
