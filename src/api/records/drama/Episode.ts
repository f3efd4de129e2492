import * as z from 'zod/mini'
import { filled, flag, orNull, text, whole } from '../atoms'

/** One episode of a short drama. Lists of dramas hold an episode of each, with the drama's own counts and title. */
export const Episode = z.object({
  id: z.string(),
  dramaId: filled(z.string(), '0'),
  title: z.string(),
  coverUrl: z.string(),
  introduction: orNull(z.string()),
  videoUrl: text,
  size: whole,
  /** How many episodes the drama has. */
  dramaCount: whole,
  topics: orNull(z.array(z.string())),
  viewCount: z.int(),
  shareCount: z.int(),
  likeCount: z.int(),
  collectCount: z.int(),
  commentCount: z.int(),
  recommended: flag,
  /** By the user. */
  liked: flag,
  collected: flag,
  /** Its number within the drama, from 1. */
  sort: whole,
  /** The number of the last one. */
  maxSort: whole,
  /** A badge, and its colours as "#RRGGBB". */
  tagName: orNull(z.string()),
  tagColors: orNull(z.array(z.string())),
})
export type Episode = z.infer<typeof Episode>
