import { Phone, Video } from 'lucide-react'
import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { StrRes } from '@/design/strings/StrRes'

/** Asks the user whether to call by voice or by video. */
export const imCallSheet = () =>
  BottomSheetView.show<'audio' | 'video'>(
    [
      { label: StrRes.callVoice, icon: Phone, value: 'audio' },
      { label: StrRes.callVideo, icon: Video, value: 'video' },
    ],
    { align: 'start', needsLook: true },
  )
