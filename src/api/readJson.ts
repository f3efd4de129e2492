/**
 * Reads JSON without loss: a whole number longer than a JavaScript number can hold becomes a text. The server's
 * ids are such numbers.
 */
export function readJson(text: string): unknown {
  // Texts are matched too, so that digits inside them are left alone.
  const tokens = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d+(?:\.\d+)?(?:[eE][+-]?\d+)?/g
  if (!/\d{16}/.test(text)) return JSON.parse(text)
  return JSON.parse(
    text.replace(tokens, (token) =>
      /^-?\d+$/.test(token) && !Number.isSafeInteger(Number(token)) ? `"${token}"` : token,
    ),
  )
}
