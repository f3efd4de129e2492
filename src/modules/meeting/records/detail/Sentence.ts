import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'

/** Something that was said, with its place in the recording. */
export interface Sentence extends TranscriptionSegment {
  positionMs: number
  /** When it was said, in ms since 1970. */
  saidAt: number
}

/** Larger numbers are moments of a clock: no recording is that long. */
const LONGEST_MS = 1e11

/** Segments tell either when something was said, or how far into the recording. */
export function sentenceOf(segment: TranscriptionSegment, recordingStart: number): Sentence {
  const { timestamp } = segment
  const positionMs = timestamp > LONGEST_MS ? timestamp - recordingStart : timestamp
  return { ...segment, positionMs, saidAt: recordingStart + positionMs }
}

/** The last of the sentences, which are in their order, that has begun by then; -1 before the first. */
export function sentenceAt(positionMs: number, sentences: readonly Sentence[]): number {
  let begun = 0
  let later = sentences.length
  while (begun < later) {
    const middle = (begun + later) >> 1
    if (sentences[middle]!.positionMs <= positionMs) begun = middle + 1
    else later = middle
  }
  return begun - 1
}
