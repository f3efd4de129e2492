import type { ResultDto } from './ResultDto'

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
    readonly answer?: ResultDto,
  ) {
    super(message)
  }

  static refused(answer: ResultDto) {
    return new HttpFailure('refused', answer.code, answer.message || '请求失败', answer)
  }
}
