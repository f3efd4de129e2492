import { CardFrame } from './CardFrame'
import styles from './PictureCard.module.css'

interface Props {
  /** The address of the drawing on the left. */
  picture: string
  title: string
  detail: string
  onPress?: () => void
}

/** A card with a drawing and two lines. */
export const PictureCard = ({ picture, title, detail, onPress }: Props) => (
  <CardFrame onPress={onPress}>
    <div className={styles.row}>
      <img src={picture} alt="" />
      <div>
        <h4>{title}</h4>
        <p>{detail}</p>
      </div>
    </div>
  </CardFrame>
)
