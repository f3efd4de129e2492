import * as z from 'zod/mini'
import { flag, listOf, needed, text, textOf, whole } from '../atoms'

/** One episode of a short drama. Lists of dramas hold an episode of each, with the drama's own counts and title. */
export const Episode = z.object({
  id: needed,
  dramaId: textOf('0'),
  title: text,
  coverUrl: text,
  introduction: textOf(null),
  videoUrl: text,
  /** How many episodes the drama has. */
  dramaCount: whole,
  topics: listOf(text),
  viewCount: whole,
  shareCount: whole,
  likeCount: whole,
  collectCount: whole,
  /** By the user. */
  liked: flag,
  collected: flag,
  /** Its number within the drama, from 1. */
  sort: whole,
  /** The number of the last one. */
  maxSort: whole,
  /** A badge, and its colours as "#RRGGBB". */
  tagName: textOf(null),
  tagColors: listOf(text),
})
export type Episode = z.infer<typeof Episode>
