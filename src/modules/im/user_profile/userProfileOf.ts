import { imEngine } from '@/platform/im_engine'
import { UserProfile } from './UserProfile'

const profiles = new Map<string, UserProfile>()
let owner = ''

/** The record of a person. It stays at hand, and follows what happens, until another user signs in. */
export function userProfileOf(userID: string): UserProfile {
  if (imEngine.userID !== owner) {
    owner = imEngine.userID
    profiles.clear()
  }
  let profile = profiles.get(userID)
  if (!profile) {
    profile = new UserProfile(userID)
    profiles.set(userID, profile)
    void profile.load()
  }
  return profile
}

imEngine.on('friendAdded', (friend) => profiles.get(friend.userID)?.befriend(friend))
imEngine.on('friendInfoChanged', (friend) => profiles.get(friend.userID)?.befriend(friend))
imEngine.on('friendDeleted', ({ userID }) => profiles.get(userID)?.unfriend())
imEngine.on('blacklistAdded', ({ userID }) => setBlacklisted(userID, true))
imEngine.on('blacklistDeleted', ({ userID }) => setBlacklisted(userID, false))
imEngine.on('selfInfoUpdated', (me) => profiles.get(me.userID)?.set(me))

function setBlacklisted(userID: string, isBlacklist: boolean) {
  const profile = profiles.get(userID)
  if (profile) profile.isBlacklist = isBlacklist
}
