import { randomUUID } from 'node:crypto'
import { ContentType, ErrorCode } from '@/platform/im_engine/codes'
import type { LocalServer } from '../startServer'
import { Gate } from './Gate'

/**
 * What tests do to the links of a user's devices. It works in the server's own process only; a reset of the
 * server undoes it.
 */
export class ImSwitches {
  constructor(private readonly local: LocalServer) {}

  /** While this is on, the server holds the user's messages back. */
  holdSends(userID: string, on: boolean) {
    const trouble = this.gate.troubleOf(userID)
    trouble.hold?.release()
    trouble.hold = undefined
    if (!on) return
    let release = () => {}
    const released = new Promise<void>((resolve) => {
      release = resolve
    })
    trouble.hold = { released, release }
  }

  failSends(userID: string, code: string, times = Number.POSITIVE_INFINITY) {
    this.gate.troubleOf(userID).failing = { code, times }
  }

  /** Carries out the next calls, but breaks the link before the device gets the answer. */
  loseAnswers(userID: string, times: number) {
    this.gate.troubleOf(userID).lostAnswers = times
  }

  /** Cuts the user's links, and lets none come back until it is up again. */
  link(userID: string, up: boolean) {
    this.gate.troubleOf(userID).isDown = !up
    if (!up) for (const connection of this.connectionsOf(userID)) connection.cut()
  }

  /** The devices empty their stores and start over. */
  reinstall(userID: string) {
    this.gate.troubleOf(userID).installs++
    for (const connection of this.connectionsOf(userID)) connection.cut()
  }

  /** Signs the user's linked devices out. */
  kick(userID: string) {
    for (const { token } of this.connectionsOf(userID))
      this.gate.end({ imToken: token }, ErrorCode.tokenKicked)
  }

  notice(userID: string, text: string) {
    this.local.world.im.messages.systemNotice(userID, text)
  }

  /** For measurements: groups of this user and 小红 with so many messages each. */
  fill(userID: string, { conversations, messages }: { conversations: number; messages: number }): string[] {
    const { groups, messages: chats } = this.local.world.im
    return Array.from({ length: conversations }, (_, at) => {
      const groupInfo = { groupName: `第 ${at + 1} 群`, needVerification: false }
      const { groupID } = groups.create(userID, { groupInfo, memberUserIDs: [] })
      groups.join('1002', { groupID, reason: '', joinSource: 4 })
      for (let no = 1; no <= messages; no++) {
        const textElem = { content: `第 ${no} 条消息` }
        const message = { clientMsgID: randomUUID(), contentType: ContentType.text, textElem }
        chats.send(no % 2 ? userID : '1002', { message, groupID })
      }
      return groupID
    })
  }

  private get gate(): Gate {
    return Gate.of(this.local.world)
  }

  private connectionsOf(userID: string) {
    return [...this.gate.connections].filter((connection) => connection.isOf(userID))
  }
}
