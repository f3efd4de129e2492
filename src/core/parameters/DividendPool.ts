import * as z from 'zod/mini'
import { flag, needed, text } from '@/api/records/atoms'

/** The banner of the dividend pool, and the mini-program that it opens. */
export const DividendPool = z.object({ displayEnabled: flag, bannerURL: text, appId: needed })
