import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { publicSounds } from '@/core/storage/publicSounds'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { voiceTranscriptions } from './voiceTranscriptions'

/** Stands in place of the text after a failure. */
const FAILED = '__failed__'

/** The voices that are being turned into text. This goes on if their chat closes. */
const inWork = observable.set<string>()

/** The text of a voice message, or how far the work on it has come. */
type Transcription = 'none' | 'loading' | 'failed' | { text: string }

/** Turns voices into text, with the operator's service. */
export class VoiceText {
  of({ clientMsgID }: Message): Transcription {
    if (inWork.has(clientMsgID)) return 'loading'
    const stored = voiceTranscriptions.get(clientMsgID)?.trim()
    if (!stored) return 'none'
    return stored === FAILED ? 'failed' : { text: stored }
  }

  /** Turns a voice message into text. The text is stored and stays under the message. */
  async convertToText(message: Message): Promise<void> {
    const { clientMsgID, soundElem } = message
    if (!clientMsgID || inWork.has(clientMsgID)) return
    inWork.add(clientMsgID)
    try {
      const stored = await voiceTranscriptions.read(clientMsgID)
      if (stored && stored !== FAILED) return
      const text = await recognised((key) => {
        const url = resourceUrls.buildAbsoluteUrl(soundElem?.sourceUrl)
        return url ? publicSounds.copy(url, key) : undefined
      })
      await voiceTranscriptions.put(clientMsgID, text || FAILED)
    } finally {
      inWork.delete(clientMsgID)
    }
  }

  /** The text of a recording on this device; "" if it can't be recognised. */
  voiceToText(path: string): Promise<string> {
    return recognised((key) => publicSounds.upload(path, key))
  }
}

/** The text of the recording that `upload` stores under the given key; "" if it can't be recognised. */
async function recognised(upload: (key: string) => Promise<string | undefined> | undefined): Promise<string> {
  try {
    const fileLink = await upload(`sounds/${imEngine.userID}/voice_${Date.now()}.wav`)
    if (!fileLink) return ''
    const taskId = await Apis.imSubmitTask({ fileLink })
    const { Sentences } = await Apis.imGetTaskResult({ taskId })
    const text = Sentences.map(({ Text }) => Text).join('')
    return text.trim() && text
  } catch (error) {
    console.warn('Turning a voice into text:', error)
    return ''
  }
}
