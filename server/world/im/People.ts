import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { UserInfo } from '@/platform/im_engine/records'
import type { Account } from '../accounts'
import type { World } from '../World'

/** The accounts as messaging shows them. */
export class People {
  constructor(private readonly world: World) {}

  /** Fails for an id that nobody has. */
  account(userID: string): Account {
    const account = this.world.accounts.get(userID)
    if (!account) throw new ImError(ErrorCode.noSuchUser)
    return account
  }

  info(userID: string): UserInfo {
    const account = this.account(userID)
    return {
      userID,
      nickname: account.nickName,
      faceURL: account.avatarUrl,
      remark: '',
      globalRecvMsgOpt: 0,
    }
  }

  /** Unknown ids are left out. */
  infos(userIDs: string[]): UserInfo[] {
    return userIDs.filter((id) => this.world.accounts.get(id)).map((id) => this.info(id))
  }

  /** By exact id or phone number, or a part of the name. */
  search(keyword: string): UserInfo[] {
    const wanted = keyword.trim().toLowerCase()
    if (!wanted) return []
    return this.world.accounts
      .all()
      .filter(
        ({ id, phone, nickName }) =>
          id === wanted || phone === wanted || nickName.toLowerCase().includes(wanted),
      )
      .map(({ id }) => this.info(id))
  }
}
