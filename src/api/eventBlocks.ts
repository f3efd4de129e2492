/** Cuts an event stream into its blocks, as they come. The last one may lack the blank line that ends the others. */
export async function* eventBlocks(
  body: ReadableStream<BufferSource>,
  onPiece: () => void,
): AsyncGenerator<string> {
  const reader = body.pipeThrough(new TextDecoderStream('utf-8', { fatal: true })).getReader()
  let rest = ''
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    onPiece()
    const blocks = (rest + piece.value).split('\n\n')
    rest = blocks.pop()!
    yield* blocks
  }
  if (rest.trim()) yield rest.trim()
}
