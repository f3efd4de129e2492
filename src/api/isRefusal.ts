import { HttpFailure } from './HttpFailure'

/** Whether the server has answered and said no. After any other failure it may have done what was asked. */
export const isRefusal = (error: unknown): error is HttpFailure =>
  error instanceof HttpFailure && error.kind === 'refused'
