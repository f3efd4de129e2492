import { imEngine } from '@/platform/im_engine'

/** The line in a chat that tells why a message did not arrive: a custom type from `refusedByPeer` to `groupDismissed`. */
export const createFailedHintMessage = (customType: number) =>
  imEngine.createCustomMessage({ data: JSON.stringify({ customType, data: {} }), description: '' })
