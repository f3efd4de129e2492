import { readFile } from 'node:fs/promises'
import { folder } from './samples'

const SPOKEN: Record<string, string[]> = {
  'voice-1.m4a': ['电影太好看了，', '我到现在还在想最后那一幕。'],
  'voice-2.m4a': ['下次我们去看那部新的动画片吧，', '听说画面特别美。'],
  'voice-man.wav': ['您的快递放在小区门口的柜子里了，', '麻烦今天取一下。'],
  'voice-woman.wav': ['晚上想吃什么？', '我下班顺路去买菜，六点半到家。'],
}
const OTHERS = ['这是一段语音留言。']
const WAV_HEADER_BYTES = 44
/** Of 16 bits: what a microphone hears in a quiet room. */
const SILENCE = 200

/** The sentences of a recording, as far as a server can tell that understands no language. */
export async function spokenWords(recording: Buffer): Promise<string[]> {
  for (const [name, sentences] of Object.entries(SPOKEN))
    if (recording.equals(await readFile(folder + name))) return sentences
  return isSilent(recording) ? [] : OTHERS
}

function isSilent(recording: Buffer): boolean {
  if (recording.toString('latin1', 0, 4) !== 'RIFF') return false
  for (let at = WAV_HEADER_BYTES; at + 1 < recording.length; at += 2)
    if (Math.abs(recording.readInt16LE(at)) > SILENCE) return false
  return true
}
