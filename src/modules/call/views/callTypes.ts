import { Phone, Video } from 'lucide-react'
import type { CallType } from '@/live/calls/Calls'

export const callTypes: Record<CallType, { label: string; icon: typeof Phone }> = {
  audio: { label: '语音通话', icon: Phone },
  video: { label: '视频通话', icon: Video },
}
