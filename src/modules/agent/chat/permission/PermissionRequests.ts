import { observableShallow } from 'mobx'
import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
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

/** The tools that wait for the user's leave. The newest is asked about first, then the one before it. */
export class PermissionRequests {
  @observableShallow private accessor open: PermissionRequest[] = []

  get current(): PermissionRequest | undefined {
    return this.open.at(-1)
  }

  ask({ requestId, toolName, toolInput }: AgentSseEvent) {
    // After a reload or a broken connection the agent may ask for the same once more.
    if (!requestId || this.open.some((request) => request.requestId === requestId)) return
    this.open.push({ requestId, toolName: toolName ?? '工具调用', toolInput })
  }

  /** The agent waits for none of them any more. */
  end() {
    this.open = []
  }

  async answer(decision: Decision) {
    const request = this.open.pop()
    if (!request) return
    try {
      await decisions[decision](request.requestId)
    } catch (error) {
      // An answer that didn't arrive leaves the agent waiting: the user can give it again.
      if (!(error instanceof HttpFailure) || error.kind !== 'refused') this.open.push(request)
    }
  }
}
