import { AudioLines } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './VoiceWaveAnimation.module.css'

/** A wave in the colour of the surrounding text. It moves while the voice plays. */
export const VoiceWaveAnimation = ({ isPlaying }: { isPlaying: boolean }) => (
  <span className={styles.wave}>
    {isPlaying ? (
      <>
        <i />
        <i />
        <i />
      </>
    ) : (
      <Icon of={AudioLines} size={16} />
    )}
  </span>
)
