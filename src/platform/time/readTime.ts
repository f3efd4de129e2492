/**
 * The moment, in ms, that a server's date or time text names: "2026-03-05", "2026-03-05 09:30:00" or with a T. Without
 * a zone it is local time, also where the browser would take it for UTC. NaN when it is no such text.
 */
export function readTime(text: string): number {
  const [, date, time = 'T00:00'] = /^(\d{4}-\d\d-\d\d)(?:[ T](.+))?$/.exec(text.trim()) ?? []
  return date ? Date.parse(`${date}T${time.replace(/^T/, '')}`) : Number.NaN
}
