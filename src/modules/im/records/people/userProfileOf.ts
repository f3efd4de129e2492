import { retries } from '@/design/refresh/retries'
import { imEngine } from '@/platform/im_engine'
import { account, find, type Lifecycle } from '@/platform/registry'
import { UserProfile } from './UserProfile'

/** The shared object for a person. It is kept up to date until the user signs out. */
export const userProfileOf = (userID: string): UserProfile => find(UserProfiles).of(userID)

class UserProfiles implements Lifecycle {
  private readonly profiles = new Map<string, UserProfile>()
  private readonly life = new AbortController()

  onInit() {
    const { profiles } = this
    const { signal } = this.life
    imEngine.on('friendAdded', (friend) => profiles.get(friend.userID)?.befriend(friend), signal)
    imEngine.on('friendInfoChanged', (friend) => profiles.get(friend.userID)?.befriend(friend), signal)
    imEngine.on('friendDeleted', ({ userID }) => profiles.get(userID)?.unfriend(), signal)
    imEngine.on('blacklistAdded', ({ userID }) => this.setBlacklisted(userID, true), signal)
    imEngine.on('blacklistDeleted', ({ userID }) => this.setBlacklisted(userID, false), signal)
    imEngine.on('selfInfoUpdated', (me) => profiles.get(me.userID)?.set(me), signal)
    retries.follow(() => {
      for (const profile of profiles.values()) profile.retry()
    }, signal)
    // The phone has copied everything anew, and told of nothing that has changed by that.
    const onSync = ({ reInstall }: { reInstall: boolean }) => {
      if (reInstall) for (const profile of profiles.values()) void profile.readKept()
    }
    imEngine.on('syncFinish', onSync, signal)
  }

  onClose() {
    this.life.abort()
  }

  of(userID: string): UserProfile {
    let profile = this.profiles.get(userID)
    if (!profile) {
      profile = new UserProfile(userID)
      this.profiles.set(userID, profile)
      void profile.load()
    }
    return profile
  }

  private setBlacklisted(userID: string, isBlacklist: boolean) {
    const profile = this.profiles.get(userID)
    if (profile) profile.isBlacklist = isBlacklist
  }
}

account.lazyPut(UserProfiles)
