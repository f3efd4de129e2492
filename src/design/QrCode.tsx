import { useMemo } from 'react'
import { encode, QrCodeDataType } from 'uqr'

interface Props {
  text: string
  /**
   * How much of it may be hidden or worn: with H up to a third, with L next to nothing, in fewer and larger modules.
   */
  level?: 'L' | 'H'
  /** The white margin that cameras need, counted in the code's modules. */
  margin?: number
  /** Draws the code in dots with this picture in its middle; "" for dots without a picture. */
  picture?: string
  className?: string
}

/** The part of the code's width that a picture in the middle takes. */
const PICTURE = 1 / 5

/** A code for cameras, black on white. */
export function QrCode({ text, level = 'H', margin = 1, picture, className }: Props) {
  const hasDots = picture !== undefined
  const { size, length, path } = useMemo(() => {
    const { size, data, types } = encode(text, { ecc: level, border: margin })
    const length = (size - 2 * margin) * PICTURE
    const isHidden = (at: number) => Boolean(picture) && Math.abs(at + 0.5 - size / 2) < length / 2
    const isCorner = (x: number, y: number) =>
      types[y]![x] === QrCodeDataType.Position || types[y]![x] === QrCodeDataType.Alignment
    const modules = data.flatMap((row, y) =>
      row.map((isDark, x) => {
        if (!isDark || (isHidden(x) && isHidden(y))) return ''
        return hasDots && !isCorner(x, y) ? dot(x, y) : `M${x} ${y}h1v1h-1z`
      }),
    )
    return { size, length, path: modules.join('') }
  }, [text, level, margin, picture, hasDots])
  return (
    <svg className={className} viewBox={`0 0 ${size} ${size}`} role="img" aria-label="二维码">
      <rect width={size} height={size} fill="#fff" />
      <path d={path} />
      {picture && (
        <image
          href={picture}
          x={(size - length) / 2}
          y={(size - length) / 2}
          width={length}
          height={length}
          preserveAspectRatio="xMidYMid slice"
        />
      )}
    </svg>
  )
}

const dot = (x: number, y: number) => `M${x} ${y + 0.5}a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0`
