import { Preferences } from './preferences'

/** Values that this tab alone remembers, over reloads and until it is closed. A duplicated tab begins with a copy. */
export const tabNotes = new Preferences(() => sessionStorage)
