import { appPackage } from './appPackage'

const MEGABYTE = 1024 * 1024
const SIZE = 8

/**
 * The newest version of the application when a world begins: later than what runs, so that the way to it can be tried.
 */
export const version = {
  versionNumber: 110,
  versionName: '1.1.0',
  updateType: 1,
  publishStatus: 1,
  platform: 'Android',
  /** In the object storage. */
  objectKey: 'app/yingban-1.1.0.apk',
  fileSize: SIZE,
  updateContent: `1. 消息、商城、短剧、会议，一个账号全都有
2. Fen AI 上线：提问、整理资料、做计划，随时帮忙
3. 群聊支持置顶消息和精华
4. 会员购物享专属价，短剧免费看全集
5. 修复了一些小问题，用起来更顺手`,
  functionDesc: '连接彼此，故事新生',
}

export const newestPackage = appPackage(SIZE * MEGABYTE)
