/*
 * Answers whether a message's custom type is redEnvelope; one that parses to nothing gives false.
 */
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import type { Message } from '@/platform/im_engine/records'

export const isRedEnvelopeType = (message: Message) =>
  parseCustomMessage(message)?.customType === CustomType.redEnvelope
