/** What the person asked for isn't allowed or isn't there. The message is written for them. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 1001,
  ) {
    super(message)
  }
}
