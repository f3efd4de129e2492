import { useMemo } from 'react'
import { encode } from 'uqr'

interface Props {
  text: string
  className?: string
}

/** A code for cameras, black on white; up to a third of it may be hidden or worn. */
export function QrCode({ text, className }: Props) {
  const { size, path } = useMemo(() => {
    const { size, data } = encode(text, { ecc: 'H', border: 1 })
    const modules = data.flatMap((row, y) =>
      row.flatMap((isDark, x) => (isDark ? [`M${x} ${y}h1v1h-1z`] : [])),
    )
    return { size, path: modules.join('') }
  }, [text])
  return (
    <svg className={className} viewBox={`0 0 ${size} ${size}`} role="img" aria-label="二维码">
      <rect width={size} height={size} fill="#fff" />
      <path d={path} />
    </svg>
  )
}
