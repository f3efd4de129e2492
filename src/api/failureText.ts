/** Our own codes, for a request without an answer that can be read, and some HTTP statuses. */
const texts: Record<number, string> = {
  0: '请求出错，请稍后重试',
  1: '请求已取消',
  3: '网络连接失败，请检查网络',
  6: '服务器响应超时，请稍后重试',
  400: '请求有误',
  401: '请先登录',
  404: '请求的内容不存在',
  405: '请求方式不支持',
}

/** What the user is told when a request fails without words from the server. */
export const failureText = (code: number): string => texts[code] ?? '服务器开小差了，请稍后重试'
