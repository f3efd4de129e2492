import { nav } from '@/platform/navigation'

/** The page of the running meeting; undefined while the meeting is minimised. */
export const findRoomPage = () => nav.stack.find(({ name }) => name === '/meeting/room')
