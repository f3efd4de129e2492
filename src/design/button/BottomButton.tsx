import type { ComponentProps } from 'react'
import styles from './BottomButton.module.css'
import { GradientButton } from './GradientButton'

type Props = Omit<ComponentProps<typeof GradientButton>, 'width' | 'height' | 'radius' | 'className'>

/** The button of a page's bottom bar: 200 by 45, its text in plain weight. */
export function BottomButton(props: Props) {
  return <GradientButton width={200} height={45} className={styles.plain} {...props} />
}
