/** The newest version of the application when a world begins. */
export const version = {
  versionNumber: 100,
  versionName: '1.0.0',
  updateType: 1,
  publishStatus: 1,
  platform: 'Android',
  downloadUrl: '',
  fileSize: 38.6,
  updateContent: `1. 消息、商城、短剧、会议，一个账号全都有
2. Fen AI 上线：提问、整理资料、做计划，随时帮忙
3. 群聊支持置顶消息和精华
4. 会员购物享专属价，短剧免费看全集
5. 修复了一些小问题，用起来更顺手`,
  functionDesc: '连接彼此，故事新生',
}
