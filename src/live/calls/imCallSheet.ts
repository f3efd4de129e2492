import { Phone, Video } from 'lucide-react'
import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { StrRes } from '@/design/strings/StrRes'

/** Asks for the kind of a call. */
export const imCallSheet = () =>
  BottomSheetView.show<'audio' | 'video'>(
    [
      { label: StrRes.callVoice, icon: Phone, value: 'audio' },
      { label: StrRes.callVideo, icon: Video, value: 'video' },
    ],
    { align: 'start', needsLook: true },
  )
