import { randomUUID } from 'node:crypto'
import type { World } from './World'

const KEY_LIFE_MS = 3600_000

/** The operator's object storage: one bucket, and the short-lived keys to write into it. */
export class Storage {
  readonly bucket = 'fen'
  readonly objects = new Map<string, Buffer>()
  private readonly secrets = new Map<string, { secret: string; securityToken: string; end: number }>()

  constructor(private readonly world: World) {}

  issueKey() {
    const id = randomUUID()
    const end = this.world.clock.now() + KEY_LIFE_MS
    const key = { secret: randomUUID(), securityToken: randomUUID(), end }
    this.secrets.set(id, key)
    return { id, ...key }
  }

  /** The secret that belongs to a key, while the key holds. */
  secretOf(id: string, securityToken: string): string | undefined {
    const key = this.secrets.get(id)
    return key?.securityToken === securityToken && key.end > this.world.clock.now() ? key.secret : undefined
  }

  /** Keeps a file that the operator's own services made. Gives its address, which nobody can guess. */
  keep(bytes: Buffer, extension: string): string {
    const key = `made/${randomUUID()}.${extension}`
    this.objects.set(key, bytes)
    return `/storage/${this.bucket}/${key}`
  }

  /** The object at an address. */
  at(address: string): Buffer | undefined {
    for (const [key, bytes] of this.objects)
      if (address.endsWith(`/${this.bucket}/${encodeURI(key)}`)) return bytes
  }
}
