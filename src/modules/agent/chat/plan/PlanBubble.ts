import { observable } from 'mobx'
import type { AgentTaskPlan } from '@/api/records/agent/AgentSseEvent'
import { uuid } from '@/platform/device/uuid'

export class PlanStep {
  /** "pending", "in_progress", "completed", "failed", or another word of the server's. */
  @observable accessor status = 'pending'

  constructor(
    readonly id: number,
    readonly description: string,
  ) {}
}

/** What the agent wants to do, and how far it is. */
export class PlanBubble {
  readonly uuid = uuid()
  readonly objective: string
  readonly steps: PlanStep[]
  @observable accessor isExecuting = false

  constructor(plan: AgentTaskPlan | null) {
    this.objective = plan?.objective ?? ''
    this.steps = (plan?.steps ?? []).map(({ id, description }) => new PlanStep(id, description))
  }

  start() {
    this.isExecuting = true
  }

  /** Nothing of it counts as done any more. */
  reset() {
    for (const step of this.steps) step.status = 'pending'
  }

  mark(stepId: number | null, status: string) {
    const step = this.steps.find(({ id }) => id === stepId)
    if (step) step.status = status
  }

  /** Steps of which nothing was heard are done if all went well; else they are still to do. */
  end(wentWell: boolean) {
    this.isExecuting = false
    for (const step of this.steps) {
      if (wentWell && (step.status === 'pending' || step.status === 'in_progress')) step.status = 'completed'
      if (!wentWell && step.status === 'in_progress') step.status = 'pending'
    }
  }
}
