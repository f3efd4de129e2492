/*
 * Keeps a growing list of changes for each user and calls that user's linked devices whenever it
 * gets longer. `add` stores a change before it calls `onChange`, so a device can fetch it through
 * `of` at once. `signal` hands its record straight to the devices and stores nothing.
 */
import type { Change, Changes, Signals } from '@/platform/im_engine/changes'

/** A linked device of a user. */
export interface Device {
  readonly platformID: number
  /** The user's log has grown. */
  onChange(): void
  onSignal<Kind extends keyof Signals>(kind: Kind, record: Signals[Kind]): void
}

/** Everything that changed for a user, in order, and the devices that follow it. */
export class Logs {
  private readonly changes = new Map<string, Change[]>()
  private readonly devices = new Map<string, Set<Device>>()

  of(userID: string): readonly Change[] {
    return this.changes.get(userID) ?? []
  }

  add<Kind extends keyof Changes>(users: Iterable<string>, kind: Kind, record: Changes[Kind]) {
    for (const userID of new Set(users)) {
      let log = this.changes.get(userID)
      if (!log) this.changes.set(userID, (log = []))
      // Numbers start at 1 without gaps: the change with `no` 3 sits at index 2.
      log.push({ no: log.length + 1, kind, record } as Change)
      for (const device of this.devicesOf(userID)) device.onChange()
    }
  }

  signal<Kind extends keyof Signals>(users: Iterable<string>, kind: Kind, record: Signals[Kind]) {
    for (const userID of users) for (const device of this.devicesOf(userID)) device.onSignal(kind, record)
  }

  devicesOf(userID: string): ReadonlySet<Device> {
    return this.devices.get(userID) ?? new Set()
  }

  link(userID: string, device: Device) {
    // Builds a new set, so a loop already running in `add` or `signal` doesn't reach the new
    // device.
    this.devices.set(userID, new Set(this.devicesOf(userID)).add(device))
  }

  unlink(userID: string, device: Device) {
    this.devices.get(userID)?.delete(device)
  }
}
