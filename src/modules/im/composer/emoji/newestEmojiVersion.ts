/** One emoji that came with each version. */
const SAMPLES: [version: number, emoji: string][] = [
  [17, '🫪'],
  [16, '🫩'],
  [15, '🫨'],
  [14, '🫠'],
  [13, '🥲'],
  [12, '🥱'],
  [11, '🥰'],
]

/** Phones can't draw what is newer than their system: boxes would stand in its place. */
export function newestEmojiVersion(): number {
  const context = new OffscreenCanvas(10, 10).getContext('2d', { willReadFrequently: true })!
  context.textBaseline = 'top'
  context.font = '10px sans-serif'
  // An emoji brings its own colours; a box takes those of the text.
  const paint = (emoji: string, colour: string) => {
    context.clearRect(0, 0, 10, 10)
    context.fillStyle = colour
    context.fillText(emoji, 0, 0)
    return context.getImageData(0, 0, 10, 10).data.join()
  }
  const newest = SAMPLES.find(([, emoji]) => paint(emoji, '#000') === paint(emoji, '#f00'))
  // Half versions bring combinations of what is there.
  return newest ? newest[0] + 0.9 : 10
}
