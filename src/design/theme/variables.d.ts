import 'react'

declare module 'react' {
  interface CSSProperties {
    /** A view hands a number or colour to its style sheet as a variable. */
    [variable: `--${string}`]: string | number | undefined
  }
}
