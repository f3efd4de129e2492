/** One event of a server's stream, as it was written there. */
export interface ServerEvent {
  /** "unknown" where the server doesn't name it. */
  name: string
  data: string
  /** The event's number in the stream, if the server numbers its events. A new stream can begin after this number. */
  id?: string
}

/** Reads an event stream as it comes. Its last event may lack the blank line that ends the others. */
export async function* serverEvents(
  body: ReadableStream<BufferSource>,
  onPiece: () => void,
): AsyncGenerator<ServerEvent> {
  const reader = body.pipeThrough(new TextDecoderStream('utf-8', { fatal: true })).getReader()
  let rest = ''
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    onPiece()
    const blocks = (rest + piece.value).split('\n\n')
    rest = blocks.pop()!
    for (const block of blocks) yield* eventIn(block)
  }
  yield* eventIn(rest)
}

/**
 * The event that a block of the stream holds. A block without data, such as a comment that keeps the connection open,
 * holds none.
 */
function* eventIn(block: string): Generator<ServerEvent> {
  const lines = block.trim().split('\n')
  const valuesOf = (field: string) =>
    lines.filter((line) => line.startsWith(field)).map((line) => line.slice(field.length).trim())
  const data = valuesOf('data:')
  if (data.length > 0) {
    const [name = 'unknown', id] = [valuesOf('event:').at(-1), valuesOf('id:').at(-1)]
    yield { name, data: data.join('\n'), ...(id && { id }) }
  }
}
