import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { AgentSkill } from '@/api/records/agent/AgentSkill'
import { Loaded } from '@/design/refresh/Loaded'
import { nav } from '@/platform/navigation'
import { account } from '@/platform/registry'

const RECENT = { page: 1, size: 20 }

/** The agent's skills, and the user's own conversations and quota. A guest sees only the skills. */
export class AgentIndexController {
  @observable accessor isLoadingQuota = false
  private readonly life = new AbortController()
  readonly skills = new Loaded((options) => Apis.agentSkills(options), this.life.signal)
  readonly quota = new Loaded(async (options) => (await Apis.agentQuota(options)) ?? 'none', this.life.signal)
  /** The latest conversations, the newest first. */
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

  /**
   * Continues the latest conversation, with this skill if one is given. If there is no conversation yet, the first one
   * begins.
   */
  async startChat(skill?: AgentSkill) {
    // An empty list may be out of date: it was loaded when the tab was drawn, and the first conversation may have begun
    // on another phone since. Only the latest one can be continued, so a second one would hide it for good.
    const known = this.recentSessions.value
    const loaded = () => nav.ifStillHere(Apis.agentSessions(RECENT, { loading: true }))
    const sessions = known?.length ? known : (await loaded())?.items
    if (!sessions) return
    const closed = nav.to('/agent/chat', {
      sessionId: sessions[0]?.sessionId,
      skillName: skill?.name,
      skillDisplayName: skill?.displayName,
    })
    // The chat may have created the first conversation, so the known list is out of date. If the user taps again before
    // the new list is there, `startChat` loads it.
    this.recentSessions.clear()
    await closed
    void this.recentSessions.reload()
  }
}

// Every user gets a new controller, with nothing that another one has loaded. The agent's tab and page share it.
account.lazyPut(AgentIndexController)
