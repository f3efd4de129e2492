import type { Message } from './records'

/** What a group was told. */
export function announcementText({ notificationElem }: Message): string {
  const detail = JSON.parse(notificationElem?.detail || '{}') as { group?: { notification?: string } }
  return detail.group?.notification ?? ''
}
