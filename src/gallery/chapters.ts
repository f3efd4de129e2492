/** The gallery's pages; `gallery.html#frame` opens one at once. */
export const chapters = [
  { name: 'frame', title: '页面框架', load: () => import('./FramePage') },
  { name: 'refresh', title: '下拉刷新与加载更多', load: () => import('./RefreshPage') },
  { name: 'loaded', title: '加载、失败与重试', load: () => import('./LoadedPage') },
  { name: 'waterfall', title: '瀑布流', load: () => import('./WaterfallPage') },
  { name: 'feedback', title: '提示与加载', load: () => import('./FeedbackPage') },
  { name: 'views', title: '按钮、表单与标签', load: () => import('./ViewsPage') },
  { name: 'tabs', title: '标签页', load: () => import('./TabsPage') },
  { name: 'pager', title: '一千页', load: () => import('./PagerPage') },
  { name: 'dialogs', title: '对话框', load: () => import('./DialogsPage') },
  { name: 'empty', title: '空状态与占位', load: () => import('./EmptyPage') },
  { name: 'markdown', title: 'Markdown 文本', load: () => import('./MarkdownPage') },
  { name: 'messaging', title: '消息组件', load: () => import('./MessagingPage') },
  { name: 'chat', title: '聊天消息', load: () => import('./ChatRowsPage') },
  { name: 'people', title: '联系人列表', load: () => import('./PeoplePage') },
  { name: 'sheets', title: '消息的选项与确认', load: () => import('./SheetsPage') },
  { name: 'media', title: '图片与视频', load: () => import('./MediaPage') },
]
