import { when } from 'mobx'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { localFiles } from '@/platform/files'
import type { Message } from '@/platform/im_engine/records'
import { VideoPlayer } from '@/platform/player'

const MAX_PLAYERS = 3

/** How long a video may take to load, by the quality of the network. On a poor network no video is loaded ahead. */
const WAIT_MS = { good: 8000, medium: 5000 }
type NetworkQuality = keyof typeof WAIT_MS | 'poor'

/** Loads the beginnings of the visible videos, so that they play at once after a tap. */
export class VideoPreloads {
  /** By the message's `clientMsgID`, oldest first. */
  private readonly players = new Map<string, VideoPlayer>()
  /** The quality of the network, judged by how the last videos loaded. */
  private quality: NetworkQuality = 'good'

  async load({ clientMsgID, videoElem }: Message): Promise<void> {
    const url = resourceUrls.buildAbsoluteUrl(videoElem?.videoUrl)
    if (!url || (await localFiles.at(videoElem?.videoPath))) return
    const { players, quality } = this
    if (players.has(clientMsgID) || quality === 'poor') return
    if (players.size >= MAX_PLAYERS) this.drop([...players.keys()][0]!)
    const player = new VideoPlayer()
    players.set(clientMsgID, player)
    player.load(url)
    await when(() => player.phase !== 'loading', { timeout: WAIT_MS[quality] }).catch(() => {})
    // The video was dropped for a newer one, or the chat has closed. That says nothing about the network.
    if (players.get(clientMsgID) !== player) return
    if (player.phase === 'ready') {
      this.quality = 'good'
    } else {
      this.quality = this.quality === 'good' ? 'medium' : 'poor'
      this.drop(clientMsgID)
    }
  }

  /** Hands out the player of a video that is ready. The caller has to dispose of it. */
  take(clientMsgID: string): VideoPlayer | undefined {
    const player = this.players.get(clientMsgID)
    if (player?.phase !== 'ready') return undefined
    this.players.delete(clientMsgID)
    return player
  }

  dropAll() {
    for (const clientMsgID of [...this.players.keys()]) this.drop(clientMsgID)
  }

  private drop(clientMsgID: string) {
    this.players.get(clientMsgID)?.dispose()
    this.players.delete(clientMsgID)
  }
}

export const videoPreloads = new VideoPreloads()
