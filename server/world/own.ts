/** Looks a name from outside up in a table. Names such as "constructor", which every object knows, find nothing. */
export const own = <T>(table: Readonly<Record<string, T>>, name: string): T | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined
