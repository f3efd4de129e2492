import { createContext, type RefObject } from 'react'

/** The scrolling area around a view. */
export const ScrollerContext = createContext<RefObject<HTMLElement | null>>({ current: null })
