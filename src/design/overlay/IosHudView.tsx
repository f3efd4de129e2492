import { observer } from 'mobx-react-lite'
import { IosHud } from './IosHud'
import styles from './IosHudView.module.css'

export const IosHudView = observer(function IosHudView() {
  if (!IosHud.shown) return null
  return (
    <div key={IosHud.shown} className={styles.notice} role="status" onAnimationEnd={() => IosHud.dismiss()}>
      复制成功
    </div>
  )
})
