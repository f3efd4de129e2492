import { tapRedEnvelope } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import { cardTexts } from './cardTexts'
import { PosterCard } from './PosterCard'
import envelope from './pictures/red_envelope.svg'

export function ChatRedEnvelopeView({ message }: RowProps) {
  const { title, content } = cardTexts(message)
  return (
    <PosterCard
      title={title || '恭喜发财，大吉大利'}
      content={content}
      onPress={() => tapRedEnvelope(message)}
    >
      <img src={envelope} alt="" />
    </PosterCard>
  )
}
