import { Preferences } from './preferences'

/** What this tab alone remembers, over a reload and until it is closed. One that is made from it begins with a copy. */
export const tabNotes = new Preferences(() => sessionStorage)
