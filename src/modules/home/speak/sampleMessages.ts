/** Each message with the colours of the face beside it: background, hair and clothes. */
const LINES: [msg: string, ground: string, hair: string, clothes: string][] = [
  ['今天天气很不错', '#f6c9a8', '#2b2430', '#4f6d8f'],
  ['嗯嗯 是的，天气晴朗阳光明媚', '#a9cfe8', '#4a3329', '#e7e1d6'],
  ['哇塞，今天遇到了个好的项目', '#bfe0c4', '#1f2430', '#d9826b'],
  ['好耶😂', '#cdbdf0', '#3a2b2b', '#7aa287'],
  ['给大家分享分享', '#f7dc9a', '#2b2430', '#8a79b5'],
  ['给大伙分享分享😄', '#9fd6cf', '#4a3329', '#39424e'],
]

const face = (ground: string, hair: string, clothes: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><path fill="${ground}" d="M0 0h40v40H0z"/><circle cx="20" cy="16" r="9" fill="${hair}"/><ellipse cx="20" cy="19" rx="7" ry="8" fill="#fbd3b5"/><path fill="${clothes}" d="M5 40c1-9 7-12 15-12s14 3 15 12z"/></svg>`,
  )}`

export const sampleMessages = LINES.map(([msg, ...colours]) => ({ msg, avatarUrl: face(...colours) }))
