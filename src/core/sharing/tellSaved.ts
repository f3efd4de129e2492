import { toast } from '@/design/overlay/feedback'
import type { SaveResult } from '@/platform/saveToPhone'

/** Says how saving a file to the phone went, unless the phone has asked the user itself. */
export async function tellSaved(saving: Promise<SaveResult>, texts: { saved: string; failed: string }) {
  const result = await saving.catch((error) => {
    console.warn('Saving to the phone:', error)
    return 'failed' as const
  })
  if (result !== 'offered') toast(texts[result])
}
