/** For lists that arrive page by page: a new item at the server moves the last of a page on to the next one. */
export const onceEach = <T extends { id: string }>(items: T[]): T[] => [
  ...new Map(items.map((item) => [item.id, item])).values(),
]
