import { createAtom } from 'mobx'
import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'

/** The messaging login in force. */
interface LoginCertificate {
  userID: string
  imToken: string
}

const Keys = z.array(z.string())
const PinId = z.string()
/** What a group's members are to read on a day, `dateStr` as yyyy-MM-dd. */
const GroupPinnedMessage = z.object({ text: z.string(), dateStr: z.string(), pinId: z.string() })
export type GroupPinnedMessage = z.infer<typeof GroupPinnedMessage>

/** What the messaging part remembers for each user who signs in on this phone. */
class MessagingPreferences {
  /** Only while the page lives: after each start the session brings it anew. */
  loginCertificate: LoginCertificate | null = null
  /** Views and counts that read a preference hear of its changes. */
  private readonly changes = createAtom('messaging preferences')

  getHaveReadUnHandleFriendApplication = () => this.get('friendApplication', Keys) ?? []
  /** Adds to those that have been seen before, as the next one. */
  putHaveReadUnHandleFriendApplication = (seen: string[]) => this.add('friendApplication', seen)

  getHaveReadUnHandleGroupApplication = () => this.get('groupApplication', Keys) ?? []
  putHaveReadUnHandleGroupApplication = (seen: string[]) => this.add('groupApplication', seen)

  getGroupPinnedMessage = (groupID: string) => this.get(`groupPinned_${groupID}`, GroupPinnedMessage)
  putGroupPinnedMessage = (groupID: string, pin: GroupPinnedMessage) =>
    this.put(`groupPinned_${groupID}`, pin)

  /** The `pinId` of the one that the user has read. */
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
