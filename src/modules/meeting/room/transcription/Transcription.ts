import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import type { SignalHandlers } from '@/live/signalling/signals'
import { nav } from '@/platform/navigation'
import { MeetingSummaryDialog } from '../../dialogs/MeetingSummaryDialog'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'

/** The server writes down what is said, for all to read at once, and what it came to at the end. */
export class Transcription implements RoomPart {
  readonly handlers: SignalHandlers = {
    transcriptionStarted: () => this.become(true),
    transcriptionStopped: () => this.become(false),
    transcriptionStatus: ({ active, recentSegments }) => {
      this.become(active)
      if (recentSegments.length) this.room.state.transcriptionSegments = recentSegments
    },
    transcriptionUpdate: ({ segments }) => {
      for (const segment of segments) this.take(segment)
    },
    summaryReady: ({ summary }) => {
      this.room.state.meetingSummary = summary
      void MeetingSummaryDialog.show(summary)
    },
  }

  constructor(private readonly room: MeetingRoomController) {}

  /** Of the room's button: it begins, or is read. */
  startOrOpen() {
    if (this.room.state.isTranscribing) this.openTranscriptionPanel()
    else this.toggleTranscription()
  }

  openTranscriptionPanel() {
    void nav.to('/meeting/transcription', this.room.args)
  }

  /** Anybody may. It shows once the server has done it. */
  toggleTranscription() {
    const { isTranscribing } = this.room.state
    void this.room.ask((signalling) =>
      isTranscribing ? signalling.stopTranscription() : signalling.startTranscription(),
    )
  }

  private become(isTranscribing: boolean) {
    const { state } = this.room
    state.isTranscribing = isTranscribing
    state.transcriptionStopped = !isTranscribing
    state.hadTranscription ||= isTranscribing
  }

  /** A sentence comes again and again while it grows. */
  private take(segment: TranscriptionSegment) {
    const { transcriptionSegments: known } = this.room.state
    const at = known.findLastIndex(({ segmentId }) => segmentId === segment.segmentId)
    if (at < 0) known.push(segment)
    else known[at] = segment
  }
}
