/** A message of STOMP 1.2, in which phones and the meeting service speak. No DOM here: the local server does so too. */
export interface Frame {
  command: string
  headers: Record<string, string>
  body: string
}

/** What stands in a header for characters that would end it. */
const STAND_INS: Record<string, string> = { '\\': '\\\\', '\r': '\\r', '\n': '\\n', ':': '\\c' }
const MEANINGS = Object.fromEntries(Object.entries(STAND_INS).map(([meant, written]) => [written, meant]))

export function writeFrame(command: string, headers: Frame['headers'] = {}, body = ''): string {
  // The greetings of both sides are older than these stand-ins.
  const isGreeting = command.startsWith('CONNECT')
  const written = (value: string) =>
    isGreeting ? value : value.replace(/[\\\r\n:]/g, (character) => STAND_INS[character]!)
  const lines = Object.entries(headers).map(([name, value]) => `${name}:${written(value)}`)
  return `${[command, ...lines, '', body].join('\n')}\0`
}

/**
 * Reads what comes over a link, where a frame may come in pieces, or several at once. Frames end with a NUL; the length
 * that some servers tell is wrong as soon as there is Chinese in them.
 */
export class FrameReader {
  private rest = ''

  /** The frames that are whole with this piece. */
  read(piece: string): Frame[] {
    const texts = (this.rest + piece).split('\0')
    this.rest = texts.pop()!
    return texts.map(readFrame)
  }
}

function readFrame(text: string): Frame {
  const [command = '', ...lines] = text.replace(/^[\r\n]+/, '').split(/\r?\n/)
  const end = lines.indexOf('')
  const headers = lines.slice(0, Math.max(end, 0)).map((line) => {
    const [, name = line, value = ''] = /^(.*?):(.*)$/.exec(line) ?? []
    return [name, value.replace(/\\./g, (written) => MEANINGS[written] ?? written)]
  })
  return {
    command: command.trim(),
    headers: Object.fromEntries(headers),
    body: lines.slice(end + 1).join('\n'),
  }
}
