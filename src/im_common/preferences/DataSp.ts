import { createAtom } from 'mobx'
import { preferences } from '@/platform/preferences/preferences'

/** The messaging login in force. */
export interface LoginCertificate {
  userID: string
  imToken: string
}

/** The message that stands over a group's chat. */
export interface GroupPinnedMessage {
  text: string
  /** yyyy-MM-dd */
  dateStr: string
  pinId: string
}

/** What the messaging part remembers for each user who signs in on this phone. */
class MessagingPreferences {
  /** Only while the page lives: after each start the session brings it anew. */
  loginCertificate: LoginCertificate | null = null
  /** Views and counts that read a preference hear of its changes. */
  private readonly changes = createAtom('messaging preferences')

  getHaveReadUnHandleFriendApplication = () => this.get<string[]>('friendApplication') ?? []
  /** Adds to those that have been seen before, as the next one. */
  putHaveReadUnHandleFriendApplication = (seen: string[]) => this.add('friendApplication', seen)

  getHaveReadUnHandleGroupApplication = () => this.get<string[]>('groupApplication') ?? []
  putHaveReadUnHandleGroupApplication = (seen: string[]) => this.add('groupApplication', seen)

  getGroupPinnedMessage = (groupID: string) => this.get<GroupPinnedMessage>(`groupPinned_${groupID}`)
  putGroupPinnedMessage = (groupID: string, pin: GroupPinnedMessage) =>
    this.put(`groupPinned_${groupID}`, pin)

  /** The `pinId` whose banner the user has closed. */
  getGroupPinnedDismissed = (groupID: string) => this.get<string>(`groupPinnedDismissed_${groupID}`)
  putGroupPinnedDismissed = (groupID: string, pinId: string) =>
    this.put(`groupPinnedDismissed_${groupID}`, pinId)

  private get<T>(key: string): T | undefined {
    this.changes.reportObserved()
    return this.loginCertificate ? preferences.get<T>(`${this.loginCertificate.userID}_${key}`) : undefined
  }

  private add(key: string, more: string[]) {
    this.put(key, [...new Set([...(this.get<string[]>(key) ?? []), ...more])])
  }

  private put(key: string, value: unknown) {
    if (this.loginCertificate) preferences.set(`${this.loginCertificate.userID}_${key}`, value)
    this.changes.reportChanged()
  }
}

export const DataSp = new MessagingPreferences()
