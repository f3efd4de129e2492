/**
 * Compares version numbers such as "1.10.2": 1 if `a` is newer than `b`, -1 if it is older, else 0. Only as many
 * parts count as `a` has; a part that isn't a number counts as 0.
 */
export function compareVersion(a: string, b: string): number {
  const others = b.split('.')
  for (const [at, part] of a.split('.').entries()) {
    const difference = whole(part) - whole(others[at])
    if (difference) return Math.sign(difference)
  }
  return 0
}

const whole = (part = '') => (/^\d+$/.test(part) ? Number(part) : 0)
