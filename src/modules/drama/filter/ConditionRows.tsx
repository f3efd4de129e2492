import { observer } from 'mobx-react-lite'
import { useController } from '@/platform/registry'
import { ChipRow } from '../catalogue/ChipRow'
import styles from './ConditionRows.module.css'
import { DramaFilterController } from './DramaFilterController'

/** A row of chips for each section. The first chip of a row means "no condition". */
export const ConditionRows = observer(function ConditionRows() {
  const controller = useController(DramaFilterController)
  return (
    <div className={styles.rows}>
      {controller.sections.map(({ key, label, options }) =>
        options.length > 0 ? (
          <ChipRow
            key={key}
            choices={[{ label, value: null }, ...options]}
            chosen={controller.selections[key] ?? null}
            onTap={(value) => controller.toggleSelection(key, value)}
          />
        ) : (
          <p key={key}>暂无选项</p>
        ),
      )}
    </div>
  )
})
