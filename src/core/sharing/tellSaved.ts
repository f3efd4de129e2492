import { toast } from '@/design/overlay/feedback'
import type { SaveResult } from '@/platform/saveToPhone'

/** Says how saving a file to the phone went, unless the phone has asked the user itself. */
export function tellSaved(result: SaveResult, texts: { saved: string; failed: string }) {
  if (result !== 'offered') toast(texts[result])
}
