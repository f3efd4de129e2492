import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import type { SignalHandlers } from '@/live/signalling/signals'
import { nav } from '@/platform/navigation'
import { MeetingSummaryDialog } from '../../dialogs/MeetingSummaryDialog'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'

/** The server writes down what is said. Everybody can read it at once, and a summary follows at the end. */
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

  /** Runs for the room's button: opens the transcript, or starts it if it isn't running. */
  startOrOpen() {
    if (this.room.state.isTranscribing) this.openTranscript()
    else this.toggleTranscription()
  }

  openTranscript() {
    void nav.to('/meeting/transcription', this.room.args)
  }

  /**
   * Starts or stops the transcript, which everybody may do. The page shows the change when the server has confirmed it.
   */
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

  /** The server sends a sentence again each time it has grown. The newer version replaces the older one. */
  private take(segment: TranscriptionSegment) {
    const { transcriptionSegments: known } = this.room.state
    const at = known.findLastIndex(({ segmentId }) => segmentId === segment.segmentId)
    if (at < 0) known.push(segment)
    else known[at] = segment
  }
}
