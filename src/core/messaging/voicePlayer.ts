import { observable, reaction, when } from 'mobx'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { SoundPlayer } from '@/platform/player'

/** Plays recorded voices, of messages and of what was kept of them. One sounds at a time, whoever started it. */
class VoicePlayer {
  /** The id of the voice that sounds, or is about to. */
  @observable accessor playingId: string | null = null
  private player: SoundPlayer | null = null

  constructor() {
    // A call, a meeting or a recording that begins would have the voice in it.
    for (const hasBegun of [() => phoneLine.busy, () => phoneLine.isRecording])
      reaction(hasBegun, (isSo) => isSo && this.stopAllPlaying())
  }

  get hasPlaying(): boolean {
    return this.playingId !== null
  }

  /** What a tap on a voice does: it plays, or stops if it was playing. `sources` as for `playVoice`. */
  toggle(voiceId: string, ...sources: (string | undefined)[]) {
    if (this.playingId === voiceId) this.stopAllPlaying()
    else void this.playVoice(voiceId, ...sources)
  }

  /** Plays the first of these addresses that works, from its beginning. Ends with the voice. */
  async playVoice(voiceId: string, ...sources: (string | undefined)[]): Promise<void> {
    this.stopAllPlaying()
    // Taken before the first wait: of two quick taps the second one must find what the first has begun.
    const player = new SoundPlayer()
    this.player = player
    this.playingId = voiceId
    for (const source of sources) {
      if (!source) continue
      await player.open(source)
      if (player.isPlaying || this.player !== player) break
    }
    await when(() => !player.isPlaying)
    if (this.player === player) this.stopAllPlaying()
  }

  stopAllPlaying() {
    this.player?.dispose()
    this.player = null
    this.playingId = null
  }
}

export const voicePlayer = new VoicePlayer()
