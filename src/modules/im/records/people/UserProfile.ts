import { observable, runInAction } from 'mobx'
import { Apis } from '@/api/Apis'
import { imEngine } from '@/platform/im_engine'
import type { FriendInfo } from '@/platform/im_engine/records'
import { knownList } from '../knownList'

/** A person as the user knows them. All open pages about a person share this object and show every change. */
export class UserProfile {
  @observable accessor nickname = ''
  @observable accessor faceURL = ''
  /** The user's own name for the person. */
  @observable accessor remark = ''
  /** undefined until it is known. */
  @observable accessor isFriendship: boolean | undefined
  @observable accessor isBlacklist = false

  /** True once the server has answered. The fields below come from that answer. */
  @observable accessor isComplete = false
  @observable accessor allowAddFriend = false
  @observable accessor isMale = false
  @observable accessor signature = ''

  private loading?: Promise<void>

  constructor(readonly userID: string) {}

  get isMyself() {
    return this.userID === imEngine.userID
  }

  /** If the person is being loaded already, the caller waits for that. `quiet`: nobody waits, so no failure is told. */
  load({ quiet = false } = {}): Promise<void> {
    this.loading ??= this.read(quiet).finally(() => {
      this.loading = undefined
    })
    return this.loading
  }

  /** Asks again if the server hasn't answered yet. */
  retry() {
    if (!this.isComplete && !this.isMyself) void this.load({ quiet: true })
  }

  /** Takes what this phone knows of the person. */
  async readKept() {
    const userIDList = [this.userID]
    const friends = await knownList(() => imEngine.getFriendsInfo({ userIDList, filterBlack: false }))
    if (friends?.[0]) this.befriend(friends[0])
    else if (friends) this.unfriend()
    const blacklist = await imEngine.getBlacklist()
    this.isBlacklist = blacklist.some(({ userID }) => userID === this.userID)
  }

  /** Takes the data on this device first, then those from the server. */
  private async read(quiet: boolean) {
    const { userID } = this
    if (this.isMyself) return this.set(imEngine.userInfo!)
    await this.readKept()
    const { allowAddFriend, gender, signature, ...person } = await Apis.imUserInfo(
      { userId: userID },
      { quiet },
    )
    runInAction(() => {
      this.set(person)
      this.allowAddFriend = allowAddFriend === 1
      this.isMale = gender === 1
      this.signature = signature
      this.isComplete = true
    })
  }

  set({ nickname, faceURL }: { nickname: string; faceURL: string }) {
    // Not every server tells the name.
    this.nickname = nickname || this.nickname
    this.faceURL = faceURL
  }

  befriend(friend: FriendInfo) {
    runInAction(() => {
      this.set(friend)
      this.remark = friend.remark
      this.isFriendship = true
    })
  }

  unfriend() {
    this.remark = ''
    this.isFriendship = false
  }
}
