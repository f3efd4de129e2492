/** What the user is told when a request fails without words from the server. */
const labels: Record<number, string> = {
  0: '请求出错，请稍后重试',
  1: '请求已取消',
  2: '安全连接失败',
  3: '网络连接失败，请检查网络',
  4: '发送超时，请稍后重试',
  5: '连接超时，请稍后重试',
  6: '服务器响应超时，请稍后重试',
  7: '服务器证书无效',
  400: '请求有误',
  401: '请先登录',
  404: '请求的内容不存在',
  405: '请求方式不支持',
}

export const StatusCode = {
  getLabel: (code: number) => labels[code] ?? '服务器开小差了，请稍后重试',
}
