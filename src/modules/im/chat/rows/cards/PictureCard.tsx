import { CardFrame } from './CardFrame'
import styles from './PictureCard.module.css'

interface Props {
  /** The address of the picture on the left. */
  picture: string
  title: string
  detail: string
  onPress?: () => void
}

/** A card with a picture and two lines of text. */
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
