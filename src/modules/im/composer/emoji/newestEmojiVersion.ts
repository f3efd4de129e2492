/** One emoji from each version of the standard. */
const SAMPLES: [version: number, emoji: string][] = [
  [17, '🫪'],
  [16, '🫩'],
  [15, '🫨'],
  [14, '🫠'],
  [13, '🥲'],
  [12, '🥱'],
  [11, '🥰'],
]

/** The newest version of the emojis that this phone can draw. Newer ones would appear as empty boxes. */
export function newestEmojiVersion(): number {
  const context = new OffscreenCanvas(10, 10).getContext('2d', { willReadFrequently: true })!
  context.textBaseline = 'top'
  context.font = '10px sans-serif'
  // An emoji has its own colours. The empty box for an unknown one has the colour of the text.
  const paint = (emoji: string, colour: string) => {
    context.clearRect(0, 0, 10, 10)
    context.fillStyle = colour
    context.fillText(emoji, 0, 0)
    return context.getImageData(0, 0, 10, 10).data.join()
  }
  const newest = SAMPLES.find(([, emoji]) => paint(emoji, '#000') === paint(emoji, '#f00'))
  // Versions like 13.1 only combine emojis that exist already, so the phone can draw them too.
  return newest ? newest[0] + 0.9 : 10
}
