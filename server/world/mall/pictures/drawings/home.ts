import type { Drawing } from '../Drawing'

export const home: Record<string, Drawing> = {}
