import type { KeptMessage } from '../world/keptMessage'
import type { World } from '../world/World'
import { writeTime } from '../world/writeTime'

/** Kept messages as the application gets them: those whose text or author's name holds `wanted`. */
export function keptRecords(world: World, records: (KeptMessage & { createTime: number })[], wanted: string) {
  return records
    .map((record) => {
      const author = world.accounts.get(record.belongUserId)
      return {
        ...record,
        createTime: writeTime(record.createTime),
        faceUrl: author?.avatarUrl ?? '',
        nickName: author?.nickName ?? '',
      }
    })
    .filter(({ content, nickName }) => `${content ?? ''}\n${nickName}`.includes(wanted))
}
