import { settings } from '@/settings'

/** What a person tells others of a drama, wherever it is sent: the link leads into the application. */
export const dramaInvitation = (name: string) => ({
  url: `${settings.webUrl}/welcome.html`,
  title: `跟我一起免费看《${name}》`,
  description: '快来一起看吧！',
})
