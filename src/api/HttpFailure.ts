import type { Answer } from './Answer'
import { failureText } from './failureText'

/**
 * Why a request failed; its `message` was written for the user, who has seen it.
 * - `refused`: the server answered and said no. `code` and `answer` are its own.
 * - `status`: no success by the HTTP status, which is `code`.
 * - `unreachable`: there was no answer. The request may have arrived all the same.
 * - `unreadable`: the answer wasn't what it should be.
 * - `cancelled`: we gave it up.
 */
export class HttpFailure extends Error {
  constructor(
    readonly kind: 'refused' | 'status' | 'unreachable' | 'unreadable' | 'cancelled',
    readonly code: number,
    message: string,
    readonly answer?: Answer,
  ) {
    super(message)
  }

  /** A failure with a text of our own, where the server sent none. */
  static of(kind: HttpFailure['kind'], code: number) {
    return new HttpFailure(kind, code, failureText(code))
  }

  static refused(answer: Answer) {
    return new HttpFailure('refused', answer.code, answer.message || '请求失败', answer)
  }
}
