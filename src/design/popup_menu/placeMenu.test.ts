/*
 * Checks placeMenu's arithmetic without a page: every case adds its anchor, side or press to the
 * shared options, and only the fields it names are compared.
 */
import { expect, it } from 'vitest'
import { placeMenu } from './placeMenu'

const box = { width: 355, height: 800 }
/**
 * Under it, bottom 340 plus margin 15 puts the arrow at 355 and the menu at 365; centre 150 less
 * half the menu's 200 gives left 50.
 */
const small = { left: 100, top: 300, width: 100, height: 40 }
/**
 * Higher than 0.8 of the box, 640, so a menu under it starts from the finger: 100 + 15 = 115.
 */
const tall = { left: 0, top: -100, width: 200, height: 700 }
/**
 * With its arrow the menu needs 150 above; its top is held to at most 800 - 140 = 660.
 */
const options = { box, menu: { width: 200, height: 140 }, arrow: 10, margin: 15 }

it.each([
  [
    'under an anchor in the upper half',
    { anchor: small },
    { isAbove: false, top: 365, left: 50, arrowLeft: 145 },
  ],
  [
    'over one in the lower half',
    { anchor: { ...small, top: 500 } },
    { isAbove: true, top: 335, arrowTop: 475 },
  ],
  ['at the left edge', { anchor: { ...small, left: 0 } }, { left: 0, arrowLeft: 45 }],
  ['at the right edge', { anchor: { ...small, left: 255 } }, { left: 155, arrowLeft: 300 }],
  ['over on demand', { anchor: small, side: 'top' as const }, { isAbove: true, top: 135 }],
  ['under the finger on a tall anchor', { anchor: tall, pressY: 100 }, { isAbove: false, arrowTop: 115 }],
  [
    'over the finger where there is room',
    { anchor: tall, pressY: 300 },
    { isAbove: true, arrowTop: 275, top: 135 },
  ],
  [
    'under, where neither anchor nor finger leaves room above',
    { anchor: { ...small, top: 20 }, side: 'top' as const, pressY: 40 },
    { isAbove: false, top: 85 },
  ],
  [
    'on an anchor that leaves no room at all',
    { anchor: { ...small, top: 60, height: 600 }, pressY: 80 },
    { isAbove: false, top: 660 },
  ],
])('stands %s', (_, place, expected) => expect(placeMenu({ ...options, ...place })).toMatchObject(expected))
