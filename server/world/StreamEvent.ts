/** What is told of something while it goes on. */
export interface StreamEvent {
  type: string
  /** Its place in the stream: who lost the connection asks for what came after it. */
  eventId?: number
  [key: string]: unknown
}

/** The stream ends in the middle, as if the network had gone. */
export class BrokenOff extends Error {}
