import type { Message } from '@/platform/im_engine/records'
import { CustomType } from './CustomType'
import { parseCustomMessage } from './parseCustomMessage'

export const isRedEnvelopeType = (message: Message) =>
  parseCustomMessage(message)?.customType === CustomType.redEnvelope
