import type { Drawing } from '../Drawing'

export const digital: Record<string, Drawing> = {}
