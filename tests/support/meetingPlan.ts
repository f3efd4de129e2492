import type { World } from '../../server/world/World'

/** The data that the form sends for a meeting that begins now and lasts an hour. */
export function meetingPlan({ clock }: World) {
  const startTime = clock.now()
  return {
    meetingName: '周会',
    roomId: '7001',
    startTime,
    endTime: startTime + 3600_000,
    duration: 60,
    meetingStatus: 0,
    requirePassword: false,
    password: null as string | null,
    muteOnEntryMode: 0,
    allowAddParticipants: true,
    participants: [],
    subject: null,
    meetingType: 1,
  }
}
