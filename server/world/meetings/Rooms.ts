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
    let room = this.rooms.get(roomId)
    if (!room) this.rooms.set(roomId, (room = new Room(this.world, roomId, () => this.rooms.delete(roomId))))
    return room
  }
}
