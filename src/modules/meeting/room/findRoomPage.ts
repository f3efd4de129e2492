import { nav } from '@/platform/navigation'

/** The running meeting's own page, unless it is made small. */
export const findRoomPage = () => nav.stack.find(({ name }) => name === '/meeting/room')
