import { useLayoutEffect, useRef } from 'react'
import styles from './Wheel.module.css'

interface Props {
  /** What can be chosen, from top to bottom. */
  values: readonly number[]
  /** The chosen value, which stands in the middle. */
  value: number
  onTurn: (value: number) => void
  textOf: (value: number) => string
  /** What it chooses, for those who don't see it. */
  label: string
}

/** A column of values that a finger turns; several stand side by side in a `Wheels`. */
export function Wheel({ values, value, onTurn, textOf, label }: Props) {
  const wheel = useRef<HTMLDivElement>(null)
  const rowHeight = () => wheel.current!.firstElementChild!.getBoundingClientRect().height
  const turned = () => values[Math.round(wheel.current!.scrollTop / rowHeight())]
  // Another wheel may have changed what stands here; one's own turning is never interfered with.
  useLayoutEffect(() => {
    if (turned() !== value) wheel.current!.scrollTop = values.indexOf(value) * rowHeight()
  })
  return (
    <div
      ref={wheel}
      className={styles.wheel}
      role="listbox"
      aria-label={label}
      data-own-gesture
      onScroll={() => {
        const middle = turned()
        if (middle !== undefined && middle !== value) onTurn(middle)
      }}
    >
      {values.map((one, at) => (
        <div
          key={one}
          role="option"
          aria-selected={one === value}
          tabIndex={-1}
          onClick={() => wheel.current!.scrollTo({ top: at * rowHeight(), behavior: 'smooth' })}
        >
          {textOf(one)}
        </div>
      ))}
    </div>
  )
}
