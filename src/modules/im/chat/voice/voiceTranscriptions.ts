import { Box } from '@/platform/box_store/Box'

/** The texts of voice messages, by `clientMsgID`. */
export const voiceTranscriptions = new Box<string>('voice_transcriptions')
