import { Play } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import type { FilmPlayer } from '@/platform/player'
import styles from './FilmSign.module.css'
import { WaitingSign } from './WaitingSign'

/** The sign in the middle of a film that doesn't play: why it doesn't. */
export const FilmSign = observer(function FilmSign({ player }: { player: FilmPlayer }) {
  if (player.phase === 'failed') return null
  if (player.isPaused) return <Icon of={Play} size={64} filled className={styles.paused} />
  return player.isBuffering && <WaitingSign />
})
