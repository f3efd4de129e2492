/** The gallery's pages; `gallery.html#frame` opens one at once. */
export const chapters = [
  { name: 'frame', title: '页面框架', load: () => import('./FramePage') },
  { name: 'refresh', title: '下拉刷新与加载更多', load: () => import('./RefreshPage') },
  { name: 'feedback', title: '提示与加载', load: () => import('./FeedbackPage') },
]

export type ChapterName = string
