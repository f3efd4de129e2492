import { observable, observableRef } from 'mobx'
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
  /** By their ids: after a reload or a broken connection the server may send the same request again. */
  @observableRef private accessor open = observable.map<string, PermissionRequest>()

  get current(): PermissionRequest | undefined {
    return [...this.open.values()].at(-1)
  }

  ask({ requestId, toolName, toolInput }: AgentSseEvent) {
    if (requestId) this.open.set(requestId, { requestId, toolName: toolName ?? '工具调用', toolInput })
  }

  /** Drops all requests, because the agent no longer waits for an answer. */
  end() {
    this.open = observable.map()
  }

  async answer(decision: Decision) {
    const { open, current } = this
    if (!current) return
    open.delete(current.requestId)
    try {
      await decisions[decision](current.requestId)
    } catch (error) {
      // If the answer didn't arrive, the agent goes on waiting: the request comes back, so that the user can answer
      // again. After `end` these are no longer the open ones.
      if (!isRefusal(error)) return void open.set(current.requestId, current)
    }
    // A new connection may have brought it once more meanwhile.
    open.delete(current.requestId)
  }
}
