import { observable, observableRef } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import type { FriendInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { knownList } from '../knownList'
import { type Lettered, underLetters } from './underLetters'

const CHANGES = [
  'friendAdded',
  'friendDeleted',
  'friendInfoChanged',
  'blacklistAdded',
  'blacklistDeleted',
] as const
/** Changes in quick succession are shown together. */
const TOGETHER_MS = 200

/** The user's friends, without those whom they have blocked. Follows all changes while the page is open. */
export class FriendListController implements Lifecycle {
  /** Sorted from A to Z. */
  @observableRef accessor friendList: Lettered<FriendInfo>[] = []
  /** False if the list may be empty only because nothing has come yet; undefined until it has been read. */
  @observable accessor isKnown: boolean | undefined

  private readonly page = find(OpenPage)
  private readonly friends = new Map<string, FriendInfo>()
  private readonly changed = new Set<string>()
  private isOutdated = true
  private isReading = false

  onInit() {
    const { signal } = this.page
    for (const event of CHANGES) {
      const onChange = ({ userID }: { userID: string }) => {
        this.changed.add(userID)
        void this.read()
      }
      imEngine.on(event, onChange, signal)
    }
    const onSync = ({ reInstall }: { reInstall: boolean }) => {
      this.isOutdated ||= reInstall
      void this.read()
    }
    imEngine.on('syncFinish', onSync, signal)
    void this.read()
  }

  /** Reads one thing after the other. A friend who changes while this runs is read again. */
  private async read() {
    if (this.isReading) return
    this.isReading = true
    try {
      while (!this.page.isClosed && (this.isOutdated || this.changed.size)) {
        if (this.isOutdated) await this.readAll()
        else await this.readChanged()
        this.friendList = underLetters([...this.friends.values()])
        await pause(TOGETHER_MS, this.page.signal)
      }
    } catch (error) {
      console.warn('Reading the friends:', error)
      this.isOutdated = true
    } finally {
      this.isReading = false
    }
  }

  private async readAll() {
    this.isOutdated = false
    this.changed.clear()
    const all = await knownList(() => imEngine.getFriends({ filterBlack: true }))
    this.isKnown = all !== null
    this.friends.clear()
    this.add(all ?? [])
  }

  private async readChanged() {
    const userIDList = [...this.changed]
    this.changed.clear()
    const friends = await imEngine.getFriendsInfo({ userIDList, filterBlack: true })
    for (const userID of userIDList) this.friends.delete(userID)
    this.add(friends)
  }

  private add(friends: FriendInfo[]) {
    for (const friend of friends) this.friends.set(friend.userID, friend)
  }
}
