import type { CardKind } from '@/api/records/user/BoundCard'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { FormRow } from '@/design/form/FormRow'
import type { Loaded } from '@/design/refresh/Loaded'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { nav } from '@/platform/navigation'
import styles from './CardKindDialog.module.css'

type Kinds = Loaded<CardKind[]>

/** A sheet to choose the bank, or the other kind of account, that the user wants to add. */
export const CardKindDialog = {
  /** Answers the choice; undefined if the sheet was closed without one. */
  show: (kinds: Kinds) =>
    nav.show<CardKind>((close) => <Sheet kinds={kinds} onClose={close} />, {
      kind: 'sheet',
      dismissible: false,
    }),
}

const Sheet = ({ kinds, onClose }: { kinds: Kinds; onClose: (kind?: CardKind) => void }) => (
  <SheetFrame title="选择银行卡" height={0.8} onClose={() => onClose()}>
    <LoadedView of={kinds} waiting={<ListSkeleton picture={20} />}>
      {(all) =>
        all.map((kind, i) => (
          <FormRow
            key={i}
            leading={<NetworkPicture src={kind.icon} className={styles.icon} />}
            title={kind.name}
            arrow
            className={styles.kind}
            onPress={() => onClose(kind)}
          />
        ))
      }
    </LoadedView>
  </SheetFrame>
)
