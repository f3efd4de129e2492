import { Check } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import type { Region } from '@/api/records/user/Region'
import { FailedView } from '@/core/views/FailedView'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { RegionChoice } from './RegionChoice'
import styles from './RegionPicker.module.css'

/** A sheet to choose a province, city and district. */
export const RegionPicker = {
  /** Answers the chosen regions level by level; undefined if the sheet was closed before the last level. */
  show(chosen: Region[]): Promise<Region[] | undefined> {
    ;(document.activeElement as HTMLElement | null)?.blur()
    return nav.show<Region[]>((close) => <Sheet chosen={chosen} onDone={close} />, { kind: 'sheet' })
  },
}

interface Props {
  chosen: Region[]
  onDone: (regions: Region[]) => void
}

const Sheet = observer(function Sheet({ chosen, onDone }: Props) {
  const [choice] = useState(() => new RegionChoice(chosen, onDone))
  useEffect(() => void choice.start(), [choice])
  const list = useRef<HTMLDivElement>(null)
  const code = choice.chosen[choice.level]?.regionCode
  // biome-ignore lint/correctness/useExhaustiveDependencies: each level begins at its choice, or at its top
  useEffect(() => {
    const mark = list.current!.querySelector('[aria-pressed="true"]')
    if (mark) mark.scrollIntoView({ block: 'center' })
    else list.current!.scrollTop = 0
  }, [choice.groups])
  return (
    <div className={styles.sheet}>
      <h2>请选择所在地区</h2>
      <div className={styles.tabs} role="tablist" data-scroll-x>
        {choice.tabs.map((name, level) => (
          <button
            key={level}
            type="button"
            role="tab"
            aria-selected={level === choice.level}
            onClick={() => choice.open(level)}
          >
            {name}
          </button>
        ))}
      </div>
      <div className={styles.list} ref={list}>
        {!choice.groups && choice.failure !== null && (
          <FailedView failure={choice.failure} onRetry={() => choice.start()} />
        )}
        {choice.groups?.map(({ letter, regions }) => (
          <section key={letter}>
            <span className={styles.letter}>{letter}</span>
            {regions.map((region) => (
              <button
                key={region.regionCode}
                type="button"
                aria-pressed={region.regionCode === code}
                onClick={() => choice.choose(region)}
              >
                {region.regionName}
                {region.regionCode === code && <Icon of={Check} size={16} />}
              </button>
            ))}
          </section>
        ))}
      </div>
    </div>
  )
})
