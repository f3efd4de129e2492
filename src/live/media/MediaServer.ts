import * as z from 'zod/mini'
import { loadParameter } from '@/core/parameters/loadParameter'
import { settings } from '@/settings'

const Config = z.object({ kSrsHost: z.optional(z.string()), kSrsSecret: z.optional(z.string()) })

/** Where the media server is. What the operator's parameters don't say is as the application was built. */
class ServerConfig {
  private host = settings.mediaHost
  private secret = settings.mediaSecret

  /** Never fails: without an answer the last one holds. */
  async loadFromServer() {
    try {
      const { kSrsHost, kSrsSecret } = await loadParameter('SRS_CONFIG', Config, { quiet: true })
      this.host = kSrsHost ?? this.host
      this.secret = kSrsSecret ?? this.secret
    } catch (error) {
      console.warn('Failed to load the media server’s settings:', error)
    }
  }

  /** Where a stream is sent by WHIP, or watched by WHEP. It holds the secret: not for any log. */
  requestUrl(way: 'whip' | 'whep', stream: string): string {
    const { host, secret } = this
    const query = new URLSearchParams({ app: 'live', stream, secret, eip: host })
    return `${settings.mediaUrl(host)}/rtc/v1/${way}/?${query}`
  }

  /** What others are told of it. */
  streamUrl(stream: string): string {
    return `webrtc://${this.host}/live/${stream}`
  }
}

export const MediaServer = new ServerConfig()
