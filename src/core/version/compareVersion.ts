/** 1 when `a` is newer than `b`, -1 when older. Only as many parts count as `a` has; 0 for what is no number. */
export function compareVersion(a: string, b: string): number {
  const others = b.split('.')
  for (const [at, part] of a.split('.').entries()) {
    const difference = whole(part) - whole(others[at])
    if (difference) return Math.sign(difference)
  }
  return 0
}

const whole = (part = '') => (/^\d+$/.test(part) ? Number(part) : 0)
