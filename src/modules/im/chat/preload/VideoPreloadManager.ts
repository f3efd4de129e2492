import { when } from 'mobx'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { localFiles } from '@/platform/files'
import type { Message } from '@/platform/im_engine/records'
import { VideoPlayer } from '@/platform/player'

const MAX_PLAYERS = 3

/** How long a video may take to get ready; on a poor network none is fetched ahead. */
const WAIT_MS = { good: 8000, medium: 5000 }
type NetworkQuality = keyof typeof WAIT_MS | 'poor'

/** Fetches the beginnings of the videos that a reader has before him, so that a tap plays them at once. */
export class VideoPreloads {
  /** By the message's `clientMsgID`, the oldest first. */
  private readonly players = new Map<string, VideoPlayer>()
  /** As the last videos found it. */
  private quality: NetworkQuality = 'good'

  async requestPreload({ clientMsgID, videoElem }: Message): Promise<void> {
    const url = resourceUrls.buildAbsoluteUrl(videoElem?.videoUrl)
    if (!url || (await localFiles.at(videoElem?.videoPath))) return
    const { players, quality } = this
    if (players.has(clientMsgID) || quality === 'poor') return
    if (players.size >= MAX_PLAYERS) this.drop([...players.keys()][0]!)
    const player = new VideoPlayer()
    players.set(clientMsgID, player)
    player.load(url)
    await when(() => player.phase !== 'loading', { timeout: WAIT_MS[quality] }).catch(() => {})
    // Another one has taken its place, or the chat has closed: that says nothing about the network.
    if (players.get(clientMsgID) !== player) return
    if (player.phase === 'ready') {
      this.quality = 'good'
    } else {
      this.quality = this.quality === 'good' ? 'medium' : 'poor'
      this.drop(clientMsgID)
    }
  }

  /** The player of a video that is ready. Whoever takes it disposes of it. */
  getPreloaded(clientMsgID: string): VideoPlayer | undefined {
    const player = this.players.get(clientMsgID)
    if (player?.phase !== 'ready') return undefined
    this.players.delete(clientMsgID)
    return player
  }

  disposeAll() {
    for (const clientMsgID of [...this.players.keys()]) this.drop(clientMsgID)
  }

  private drop(clientMsgID: string) {
    this.players.get(clientMsgID)?.dispose()
    this.players.delete(clientMsgID)
  }
}

export const VideoPreloadManager = new VideoPreloads()
