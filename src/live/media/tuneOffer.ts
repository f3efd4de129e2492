/** The limits of the picture that this phone sends. `AS` counts in kbps, `TIAS` in bps. */
const BANDWIDTH = ['b=AS:450', 'b=TIAS:450000']
const ENCODER = {
  'x-google-min-bitrate': '350',
  'x-google-max-bitrate': '450',
  'x-google-start-bitrate': '400',
  'x-google-min-qp': '22',
  'x-google-max-qp': '28',
  'x-google-min-quantization': '22',
  'x-google-max-quantization': '28',
  'x-google-max-keyframe-interval': '20',
}
/** Codecs that repeat or repair packets and carry no picture themselves. */
const HELPERS = /rtx|red|ulpfec|flexfec/

/** Limits the picture in an offer to what meetings with many people can carry. Only the video sections change. */
export function tuneOffer(sdp: string): string {
  // Each section begins with its "m=" line. What stands before the first one belongs to no section.
  return sdp
    .split(/(?<=\r\n)(?=m=)/)
    .map((section) => (section.startsWith('m=video') ? tuned(section.split('\r\n')).join('\r\n') : section))
    .join('')
}

function tuned(lines: string[]): string[] {
  const codecs = new Set<string>()
  for (const line of lines) {
    const [, type, codec = ''] = /^a=rtpmap:\s*(\S+)\s+([^/]+)/.exec(line) ?? []
    if (type && !HELPERS.test(codec.toLowerCase())) codecs.add(type)
  }
  const isBandwidth = (line: string) => /^b=(AS|TIAS):/.test(line)
  const first = lines.findIndex((line) => line.startsWith('c=') || isBandwidth(line))
  return lines.flatMap((line, at) => {
    const kept = isBandwidth(line) ? [] : [withEncoder(line, codecs)]
    return at === first ? [...kept, ...BANDWIDTH] : kept
  })
}

function withEncoder(line: string, codecs: Set<string>): string {
  const [, type = '', given = ''] = /^a=fmtp:\s*(\S+)\s*(.*)$/.exec(line) ?? []
  if (!codecs.has(type)) return line
  const parameters = new Map<string, string>()
  for (const piece of given.split(';')) {
    const [, key = '', value = ''] = /^\s*([^=]+?)\s*(?:=\s*(.*?)\s*)?$/.exec(piece) ?? []
    if (key) parameters.set(key, value)
  }
  for (const [key, value] of Object.entries(ENCODER)) parameters.set(key, value)
  const written = [...parameters].sort(([one], [other]) => (one < other ? -1 : 1))
  return `a=fmtp:${type} ${written.map(([key, value]) => (value ? `${key}=${value}` : key)).join(';')}`
}
