import { observable } from 'mobx'
import type { AgentTaskPlan } from '@/api/records/agent/AgentSseEvent'
import { uuid } from '@/platform/device/uuid'

export class PlanStep {
  /** "pending", "in_progress", "completed", "failed", or another word from the server. */
  @observable accessor status = 'pending'

  constructor(
    readonly id: number,
    readonly description: string,
  ) {}
}

/** The steps that the agent wants to take, and which of them are done. */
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

  /** Marks all steps as not done. */
  reset() {
    for (const step of this.steps) step.status = 'pending'
  }

  mark(stepId: number | null, status: string) {
    const step = this.steps.find(({ id }) => id === stepId)
    if (step) step.status = status
  }

  /**
   * Ends the run. Steps that the server hasn't reported count as done if the run went well, otherwise as still to do.
   */
  end(wentWell: boolean) {
    this.isExecuting = false
    for (const step of this.steps) {
      if (wentWell && (step.status === 'pending' || step.status === 'in_progress')) step.status = 'completed'
      if (!wentWell && step.status === 'in_progress') step.status = 'pending'
    }
  }
}
