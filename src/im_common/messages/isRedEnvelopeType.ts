import { CustomType } from '@/core/messaging/CustomType'
import type { Message } from '@/platform/im_engine/records'
import { parseCustomMessage } from './parseCustomMessage'

export const isRedEnvelopeType = (message: Message) =>
  parseCustomMessage(message)?.customType === CustomType.redEnvelope
