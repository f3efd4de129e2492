import type { SelectContactsArgs } from '@/core/messaging/SelectContacts'
import { imTexts } from '@/design/strings/imTexts'

/** What the picker does for whoever opens it. */
interface Purpose {
  title: string
  /** The text of its button, when so many are chosen. */
  button(count: number): string
  /** A tap chooses one person. Otherwise any number can be chosen, who go on together. */
  isForOne?: true
  /** Something is sent to the chosen. Then groups can be chosen too. */
  isSending?: true
}

export const purposes: Record<SelectContactsArgs['action'], Purpose> = {
  createGroup: { title: '创建群聊', button: (count) => `完成(${count})` },
  addMember: { title: '选择成员', button: () => '确定' },
  remove: { title: '移出成员', button: () => '移除' },
  forward: {
    get title() {
      return imTexts.menuForward
    },
    button: () => 'Forward',
    isSending: true,
  },
  recommend: { title: 'Recommend', button: () => 'Recommend', isSending: true },
  card: { title: 'Carte', button: () => 'Carte', isForOne: true },
}
