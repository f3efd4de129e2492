import { AudioLines } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './VoiceWaveAnimation.module.css'

/** In the colour of the text around it; it moves while the voice plays. */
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
