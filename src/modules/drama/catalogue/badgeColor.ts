/**
 * Operators write "#RRGGBB" or a whole number, usually "0xAARRGGBB", with the opacity first. What is neither is
 * transparent.
 */
export function badgeColor(text: string) {
  const color = Number(text.replace('#', '0xFF')) || 0
  const [, opacity, rgb] = /(..)(.{6})$/.exec(color.toString(16).padStart(8, '0'))!
  return `#${rgb}${opacity}`
}
