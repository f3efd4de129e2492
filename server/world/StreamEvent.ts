/** An event that reports on work while it is going on. */
export interface StreamEvent {
  type: string
  /** The event's number in the stream. A caller who has lost the connection asks for the events after this number. */
  eventId?: number
  [key: string]: unknown
}

/** The stream ends in the middle, as if the network had gone. */
export class BrokenOff extends Error {}
