import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import styles from './BottomSheetView.module.css'

interface SheetItem<Value> {
  label: string
  icon?: Parameters<typeof Icon>[0]['of']
  /** What choosing this row answers. */
  value: Value
}

interface Options {
  align?: 'start' | 'center'
  /** Its rows open the microphone: none of them takes a tap before it can have been read. */
  needsLook?: boolean
}

/** A sheet of actions over a cancel row. */
export const BottomSheetView = {
  /** Answers once the sheet has closed; undefined without a choice. */
  show: <Value,>(items: SheetItem<Value>[], options: Options = {}): Promise<Value | undefined> =>
    nav.show<Value>((close) => <Sheet items={items} {...options} onClose={close} />, {
      kind: 'sheet',
      dismissible: true,
    }),
}

interface Props<Value> extends Options {
  items: SheetItem<Value>[]
  onClose: (value?: Value) => void
}

function Sheet<Value>({ items, align = 'center', needsLook, onClose }: Props<Value>) {
  return (
    <div className={styles.sheet}>
      <div className={styles.block}>
        {items.map(({ label, icon, value }) => (
          <button
            key={label}
            type="button"
            data-align={align}
            data-needs-look={needsLook ? '' : undefined}
            onClick={() => onClose(value)}
          >
            {icon && <Icon of={icon} size={24} />}
            {label}
          </button>
        ))}
      </div>
      <div className={styles.block}>
        <button type="button" onClick={() => onClose()}>
          {imTexts.cancel}
        </button>
      </div>
    </div>
  )
}
