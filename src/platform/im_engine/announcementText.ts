import type { Message } from './records'

/** What a group was told; "" if that can't be read. */
export function announcementText({ notificationElem }: Message): string {
  try {
    const text: unknown = JSON.parse(notificationElem?.detail ?? '').group.notification
    return typeof text === 'string' ? text : ''
  } catch {
    return ''
  }
}
