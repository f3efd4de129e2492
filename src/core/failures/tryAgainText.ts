/** What the user is told when something fails that has no text of its own. */
export const tryAgainText = '操作失败，请重试'
