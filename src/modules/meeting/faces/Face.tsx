import { AvatarView } from '@/im_common/avatar/AvatarView'
import { colorOf, initialsOf } from './standIn'

interface Props {
  name: string
  url: string | null
  /** In units of the design. */
  size: number
  className?: string
}

/** Somebody in a meeting: his picture, or his initials on a colour of his own. */
export function Face({ name, url, size, className }: Props) {
  const stand = { letters: initialsOf(name), color: colorOf(name) }
  return <AvatarView url={url} nickname={name} stand={stand} size={size} className={className} />
}
