import { AvatarView } from '@/design/avatar/AvatarView'
import { colorOf, initialsOf } from './standIn'

interface Props {
  name: string
  url: string | null
  /** In units of the design. */
  size: number
  /** Of which his is one. */
  colors?: readonly string[]
  className?: string
}

/** Somebody in a meeting: his picture, or his initials on a colour of his own. */
export function Face({ name, url, size, colors, className }: Props) {
  const stand = { letters: initialsOf(name), color: colorOf(name, colors) }
  return <AvatarView url={url} nickname={name} stand={stand} size={size} className={className} />
}
