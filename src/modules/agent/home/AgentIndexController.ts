import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { AgentSkill } from '@/api/records/agent/AgentSkill'
import { Loaded } from '@/design/refresh/Loaded'
import { nav } from '@/platform/navigation'
import { account } from '@/platform/registry'

const RECENT = { page: 1, size: 20 }

/** What the agent can do, and the user's own conversations and quota. For a guest there are the skills alone. */
export class AgentIndexController {
  @observable accessor isLoadingQuota = false
  private readonly life = new AbortController()
  readonly skills = new Loaded((options) => Apis.agentSkills(options), this.life.signal)
  readonly quota = new Loaded(async (options) => (await Apis.agentQuota(options)) ?? 'none', this.life.signal)
  /** The latest first. */
  readonly recentSessions = new Loaded(
    async (options) => (await Apis.agentSessions(RECENT, options)).items,
    this.life.signal,
  )

  onInit() {
    void this.skills.reload()
    if (!account.person) return
    void this.loadQuota()
    void this.recentSessions.reload()
  }

  onClose() {
    this.life.abort()
  }

  async loadQuota() {
    if (this.isLoadingQuota) return
    this.isLoadingQuota = true
    await this.quota.reload()
    this.isLoadingQuota = false
  }

  /** Goes on with the latest conversation, for this skill if there is one. Without any conversation the first begins. */
  async startChat(skill?: AgentSkill) {
    const sessions = this.recentSessions.value ?? (await Apis.agentSessions(RECENT, { loading: true })).items
    const closed = nav.to('/agent/chat', {
      sessionId: sessions[0]?.sessionId,
      skillName: skill?.name,
      skillDisplayName: skill?.displayName,
    })
    // A first conversation begins there. Whoever comes back and taps before the new list is here asks for it himself.
    this.recentSessions.clear()
    await closed
    void this.recentSessions.reload()
  }
}

// Made anew for each person, with everything that it has loaded; the tab and the page of its own share it.
account.lazyPut(AgentIndexController)
