import type { World } from '../World'
import { Room } from './Room'

/** Where people meet, in calls and meetings. A room is there as soon as somebody comes. */
export class Rooms {
  private readonly rooms = new Map<string, Room>()

  constructor(private readonly world: World) {}

  find(roomId: string): Room | undefined {
    return this.rooms.get(roomId)
  }

  open(roomId: string): Room {
    const known = this.rooms.get(roomId)
    if (known) return known
    const room = new Room(this.world, roomId, this.world.meetings.inRoom(roomId))
    this.rooms.set(roomId, room)
    return room
  }

  forget(roomId: string) {
    this.rooms.delete(roomId)
  }
}
