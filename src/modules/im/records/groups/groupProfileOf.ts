import { type ImEvents, imEngine } from '@/platform/im_engine'
import { account, find, type Lifecycle } from '@/platform/registry'
import { GroupProfile } from './GroupProfile'

/** The shared object for a group. It is kept up to date until the user signs out. */
export const groupProfileOf = (groupID: string): GroupProfile => find(GroupProfiles).of(groupID)

type GroupEvent = {
  [E in keyof ImEvents]: ImEvents[E] extends { groupID: string } ? E : never
}[keyof ImEvents]

class GroupProfiles implements Lifecycle {
  private readonly profiles = new Map<string, GroupProfile>()
  private readonly life = new AbortController()

  onInit() {
    const { signal } = this.life
    const on = <E extends GroupEvent>(
      event: E,
      act: (group: GroupProfile, record: ImEvents[E]) => unknown,
    ) => {
      const ofKnown = (record: ImEvents[E]) => {
        const group = this.profiles.get((record as { groupID: string }).groupID)
        if (group) act(group, record)
      }
      imEngine.on(event, ofKnown, signal)
    }
    on('groupInfoChanged', (group, info) => group.onInfo(info))
    on('joinedGroupAdded', (group) => group.enter())
    on('joinedGroupDeleted', (group) => group.leave())
    on('groupMemberAdded', (group, member) => group.onMember(member))
    on('groupMemberInfoChanged', (group, member) => group.onMember(member))
    on('groupMemberDeleted', (group, member) => group.onMemberGone(member))
    imEngine.on(
      'syncFinish',
      (sync) => {
        for (const group of this.profiles.values()) group.onSync(sync)
      },
      signal,
    )
  }

  onClose() {
    this.life.abort()
  }

  of(groupID: string): GroupProfile {
    let profile = this.profiles.get(groupID)
    if (!profile) {
      profile = new GroupProfile(groupID)
      this.profiles.set(groupID, profile)
      void profile.load()
    }
    return profile
  }
}

account.lazyPut(GroupProfiles)
