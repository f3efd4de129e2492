import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { DownloadManager } from '@/core/storage/DownloadManager'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { voiceTranscriptions } from './voiceTranscriptions'

const FAILED = '__failed__'
/** Earlier versions stored that the work had begun; if it was cut off, nothing was left to end it. */
const LOADING = '__loading__'

/** The messages whose voices are being turned into text. That goes on when their chat closes. */
const inWork = observable.set<string>()

/** What is known of a voice's text. */
export type Transcription = 'none' | 'loading' | 'failed' | { text: string }

/** Turns voices into text, by the operator's service. */
export class VoiceText {
  of({ clientMsgID }: Message): Transcription {
    if (inWork.has(clientMsgID)) return 'loading'
    const stored = voiceTranscriptions.get(clientMsgID)?.trim()
    if (!stored || stored === LOADING) return 'none'
    return stored === FAILED ? 'failed' : { text: stored }
  }

  /** The text appears under the message and stays there. */
  async convertToText(message: Message): Promise<void> {
    const { clientMsgID, soundElem } = message
    if (!clientMsgID || inWork.has(clientMsgID)) return
    inWork.add(clientMsgID)
    try {
      const stored = await voiceTranscriptions.read(clientMsgID)
      if (stored && stored !== FAILED && stored !== LOADING) return
      const text = await recognised((key) => {
        const url = resourceUrls.buildAbsoluteUrl(soundElem?.sourceUrl)
        return url ? DownloadManager.downloadAudioAndUploadToOss(url, key.split('/').at(-1)!, key) : undefined
      })
      await voiceTranscriptions.put(clientMsgID, text || FAILED)
    } finally {
      inWork.delete(clientMsgID)
    }
  }

  /** What a recording on this device says; empty when nobody can tell. */
  voiceToText(path: string): Promise<string> {
    return recognised((key) => DownloadManager.uploadFileToOss(path, key))
  }
}

/** The text of the recording that `upload` puts into the storage under the key it is given. Failures have been told. */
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
