import type { Drawing } from '../Drawing'
import { bags } from './bags'
import { beauty } from './beauty'
import { clothes } from './clothes'
import { digital } from './digital'
import { drinks } from './drinks'
import { food } from './food'
import { home } from './home'
import { shoes } from './shoes'

export const drawings: Record<string, Drawing> = {
  ...clothes,
  ...shoes,
  ...bags,
  ...food,
  ...drinks,
  ...beauty,
  ...home,
  ...digital,
}

/** Clothes hang on a wall, everything else stands on a floor. */
export const hangs = (drawing: string) => drawing in clothes
