import { tapTransferGift } from '../../actions/taps'
import type { RowProps } from '../RowProps'
import { cardTexts } from './cardTexts'
import { PictureCard } from './PictureCard'
import gift from './pictures/gift.svg'

export function ChatTransferGiftView({ message }: RowProps) {
  const { title, content } = cardTexts(message)
  return (
    <PictureCard
      picture={gift}
      title={title || '转赠'}
      detail={content}
      onPress={() => tapTransferGift(message)}
    />
  )
}
