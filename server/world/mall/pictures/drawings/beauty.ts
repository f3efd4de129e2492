import type { Drawing } from '../Drawing'

export const beauty: Record<string, Drawing> = {}
