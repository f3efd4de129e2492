import { createAtom } from 'mobx'
import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'

/** The present login to the messaging server. */
interface LoginCertificate {
  userID: string
  imToken: string
}

const Keys = z.array(z.string())
const PinId = z.string()
/** The text on top of a group. `dateStr` is its day, as yyyy-MM-dd. */
const GroupPinnedMessage = z.object({ text: z.string(), dateStr: z.string(), pinId: z.string() })
export type GroupPinnedMessage = z.infer<typeof GroupPinnedMessage>

/** What messaging remembers on this phone, separately for each user. */
class MessagingPreferences {
  /** Not stored: after each start, the session sets it again. */
  loginCertificate: LoginCertificate | null = null
  /** Makes the preferences observable, so that views and counts follow their changes. */
  private readonly changes = createAtom('messaging preferences')

  getSeenFriendApplications = () => this.get('friendApplication', Keys) ?? []
  addSeenFriendApplications = (seen: string[]) => this.add('friendApplication', seen)

  getSeenGroupApplications = () => this.get('groupApplication', Keys) ?? []
  addSeenGroupApplications = (seen: string[]) => this.add('groupApplication', seen)

  getGroupPinnedMessage = (groupID: string) => this.get(`groupPinned_${groupID}`, GroupPinnedMessage)
  putGroupPinnedMessage = (groupID: string, pin: GroupPinnedMessage) =>
    this.put(`groupPinned_${groupID}`, pin)

  /** The `pinId` of the text that the user has read. */
  getGroupPinnedDismissed = (groupID: string) => this.get(`groupPinnedDismissed_${groupID}`, PinId)
  putGroupPinnedDismissed = (groupID: string, pinId: string) =>
    this.put(`groupPinnedDismissed_${groupID}`, pinId)

  private get<T>(key: string, schema: { parse(value: unknown): T }): T | undefined {
    this.changes.reportObserved()
    return this.loginCertificate
      ? preferences.read(`${this.loginCertificate.userID}_${key}`, schema)
      : undefined
  }

  private add(key: string, more: string[]) {
    this.put(key, [...new Set([...(this.get(key, Keys) ?? []), ...more])])
  }

  private put(key: string, value: unknown) {
    if (this.loginCertificate) preferences.set(`${this.loginCertificate.userID}_${key}`, value)
    this.changes.reportChanged()
  }
}

export const messagingPreferences = new MessagingPreferences()
