/** For what has failed without a word of its own. */
export const tryAgainText = '操作失败，请重试'
