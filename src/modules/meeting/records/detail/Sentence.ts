import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'

/** A sentence of the transcript, with its place in the film. */
export interface Sentence extends TranscriptionSegment {
  positionMs: number
  /** The moment when it was said, in ms since 1970. */
  saidAt: number
}

/** No recording is longer than this. A larger `timestamp` therefore counts from 1970. */
const LONGEST_MS = 1e11

/** Computes the place of a sentence. Its `timestamp` counts either from 1970 or from the start of the recording. */
export function sentenceOf(segment: TranscriptionSegment, recordingStart: number): Sentence {
  const { timestamp } = segment
  const positionMs = timestamp > LONGEST_MS ? timestamp - recordingStart : timestamp
  return { ...segment, positionMs, saidAt: recordingStart + positionMs }
}

/**
 * The index of the last sentence that has begun at this place of the film; -1 before the first one. The sentences have
 * to be in order.
 */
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
