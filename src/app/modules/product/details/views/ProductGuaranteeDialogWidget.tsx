/*
 * Opens a sheet that explains the guarantees of a product, one entry each with icon, title and
 * text. The caller passes the list to `show`, and the sheet stays until one of its two buttons
 * closes it.
 */
import { BadgeCheck, PackageCheck, X, Zap } from 'lucide-react'
import { nav } from '@/platform/navigation'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { Icon } from '@/x_app_design/icon/Icon'
import type { ProductGuaranteeModel } from '../ProductDetailsController'
import styles from './ProductGuaranteeDialogWidget.module.css'

/**
 * Keyed by the guarantee's `tag`. A tag that the model gains needs an entry here, or its row has
 * no icon to draw.
 */
const ICONS = { 3: BadgeCheck, 6: Zap, 7: PackageCheck }

/** Explains each of the shop's promises. */
export const ProductGuaranteeDialogWidget = {
  // Since the sheet isn't dismissible, the cross and the bottom button are its ways out. `close`
  // is wrapped so that the click event isn't passed to it as an argument.
  show: (guaranteeList: ProductGuaranteeModel[]) =>
    nav.show((close) => <Sheet guaranteeList={guaranteeList} onClose={() => close()} />, {
      kind: 'sheet',
      dismissible: false,
    }),
}

/**
 * `tag` also serves as the React key, so it must be unique within the list.
 */
function Sheet({ guaranteeList, onClose }: { guaranteeList: ProductGuaranteeModel[]; onClose: () => void }) {
  return (
    <div className={styles.sheet}>
      <header>
        <h2>服务说明</h2>
        <button type="button" aria-label="关闭" onClick={onClose}>
          <Icon of={X} size={18} />
        </button>
      </header>
      <ul>
        {guaranteeList.map(({ tag, title, content }) => (
          <li key={tag}>
            <Icon of={ICONS[tag]} size={20} weight={1.8} />
            <div>
              <h3>{title}</h3>
              <p>{content}</p>
            </div>
          </li>
        ))}
      </ul>
      <footer>
        <XGradientButton onPress={onClose}>确定</XGradientButton>
      </footer>
    </div>
  )
}
