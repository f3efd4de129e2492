import { Box } from '@/platform/box_store/Box'

/** What a voice message says, by its `clientMsgID`; or how far the work on it has come. */
export const voiceTranscriptions = new Box<string>('voice_transcriptions')
