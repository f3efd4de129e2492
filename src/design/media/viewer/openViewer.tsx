import { nav } from '@/platform/navigation'
import { Viewer } from './Viewer'
import { type ViewerOptions, ViewerState } from './ViewerState'

/** Shows pictures and videos over the whole screen. Ends when the viewer is closed. */
export function openViewer(options: ViewerOptions): Promise<void> {
  const viewer = new ViewerState(options)
  return nav.show<void>((_, entry) => <Viewer viewer={viewer} entry={entry} />, { kind: 'cover' })
}
