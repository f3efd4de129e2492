import { AvatarView } from '@/design/avatar/AvatarView'
import { colorOf, initialsOf } from './standIn'

interface Props {
  name: string
  url: string | null
  /** The width and height, in units of the design. */
  size: number
  /** The colours from which the background of the initials is chosen. */
  colors?: readonly string[]
  className?: string
}

/** The picture of a person in a meeting. Without one, the initials on a coloured background. */
export function Face({ name, url, size, colors, className }: Props) {
  const stand = { letters: initialsOf(name), color: colorOf(name, colors) }
  return <AvatarView url={url} nickname={name} stand={stand} size={size} className={className} />
}
