import { nav } from '@/platform/navigation'
import styles from './ActionsSheet.module.css'
import { SheetFrame } from './SheetFrame'

interface Action<Value> {
  label: string
  /** What choosing it answers. */
  value: Value
  color?: string
}

interface Options<Value> {
  title: string
  hint?: string
  actions: Action<Value>[]
}

/** A sheet of large buttons under a title, which says what they are about. */
export const ActionsSheet = {
  /** Answers once the sheet has closed; undefined without a choice. */
  show: <Value,>(options: Options<Value>): Promise<Value | undefined> =>
    nav.show<Value>((close) => <Sheet {...options} onClose={close} />, { kind: 'sheet', dismissible: true }),
}

function Sheet<Value>({
  title,
  hint,
  actions,
  onClose,
}: Options<Value> & { onClose: (value?: Value) => void }) {
  return (
    <SheetFrame title={title} hint={hint} onClose={() => onClose()}>
      <div className={styles.actions}>
        {actions.map(({ label, value, color }) => (
          <button key={label} type="button" style={{ color }} onClick={() => onClose(value)}>
            {label}
          </button>
        ))}
      </div>
    </SheetFrame>
  )
}
