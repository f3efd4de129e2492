import { Phone, Video } from 'lucide-react'
import { BottomSheetView } from '@/design/dialog/BottomSheetView'
import { imTexts } from '@/design/strings/imTexts'

/** Asks the user whether to call by voice or by video. */
export const imCallSheet = () =>
  BottomSheetView.show<'audio' | 'video'>(
    [
      { label: imTexts.callVoice, icon: Phone, value: 'audio' },
      { label: imTexts.callVideo, icon: Video, value: 'video' },
    ],
    { align: 'start', needsLook: true },
  )
