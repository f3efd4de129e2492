import { settings } from '@/settings'

/** The card with which somebody recommends a drama. Its link leads into the application. */
export const dramaInvitation = (name: string) => ({
  url: `${settings.webUrl}/welcome.html`,
  title: `跟我一起免费看《${name}》`,
  description: '快来一起看吧！',
})
