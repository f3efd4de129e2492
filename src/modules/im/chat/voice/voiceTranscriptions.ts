import { Box } from '@/platform/box_store/Box'

/** The texts of voice messages by `clientMsgID`, or the state of the work on them. */
export const voiceTranscriptions = new Box<string>('voice_transcriptions')
