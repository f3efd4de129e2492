import type { ComponentProps } from 'react'
import styles from './XBottomButton.module.css'
import { XGradientButton } from './XGradientButton'

type Props = Omit<ComponentProps<typeof XGradientButton>, 'width' | 'height' | 'radius' | 'className'>

/** The button of a page's bottom bar: 200 by 45, its text in plain weight. */
export function XBottomButton(props: Props) {
  return <XGradientButton width={200} height={45} className={styles.plain} {...props} />
}
