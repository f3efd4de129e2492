import * as z from 'zod/mini'
import { loadParameter } from '@/core/parameters/loadParameter'
import { settings } from '@/settings'

/** What isn't there, or is no text, takes nothing from the other. */
const word = z.catch(z.nullish(z.string()), null)
const Config = z.object({ kSrsHost: word, kSrsSecret: word })

/** The address of the media server. The operator's parameters replace the values of the build. */
class ServerConfig {
  private host = settings.mediaHost
  private secret = settings.mediaSecret

  /** Never fails: without an answer the last known address stays. */
  async loadFromServer() {
    try {
      const { kSrsHost, kSrsSecret } = await loadParameter('SRS_CONFIG', Config, { quiet: true })
      this.host = kSrsHost ?? this.host
      this.secret = kSrsSecret ?? this.secret
      console.debug(`[SRS] Config loaded from server: host=${this.host}`)
    } catch (error) {
      console.warn('Failed to load the media server’s settings:', error)
    }
  }

  /** The address for sending a stream by WHIP, or watching it by WHEP. It contains a secret: never log it. */
  requestUrl(way: 'whip' | 'whep', stream: string): string {
    const { host, secret } = this
    const query = new URLSearchParams({ app: 'live', stream, secret, eip: host })
    return `${settings.mediaUrl(host)}/rtc/v1/${way}/?${query}`
  }

  /** The address of a stream as the others in the room get it, without the secret. */
  streamUrl(stream: string): string {
    return `webrtc://${this.host}/live/${stream}`
  }
}

export const MediaServer = new ServerConfig()
