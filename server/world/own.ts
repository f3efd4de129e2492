/** What a table holds under a name from outside. Every object also knows names such as "constructor". */
export const own = <T>(table: Readonly<Record<string, T>>, name: string): T | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined
