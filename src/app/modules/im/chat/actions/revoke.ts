import type { Message, RevokedInfo } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** Takes a message back. The list changes when the engine reports it. */
export async function revokeMessage(_chat: ChatLogic, _message: Message) {}

/** Somebody has taken a message back: a notice takes its place. */
export function onRecvMessageRevoked(_chat: ChatLogic, _info: RevokedInfo) {}
