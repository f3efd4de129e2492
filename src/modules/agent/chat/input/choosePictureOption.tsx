import { Check, CircleCheck, Sparkles } from 'lucide-react'
import type { ReactNode } from 'react'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './choosePictureOption.module.css'

const MODELS = ['模型4.5', '模型4.0', '模型3.5']
const MODES = [
  '春日芬芳',
  '夏日清凉',
  '秋意浓浓',
  '冬日暖阳',
  '科技未来',
  '古风水墨',
  '油画质感',
  '水彩插画',
  '极简风格',
  '赛博朋克',
  '童话世界',
  '复古胶片',
]
const RATIOS = ['3:4', '4:3', '9:16', '16:9', '1:1']

interface Sheet {
  title: string
  options: string[]
  look: string
  height?: number
  option: (label: string, isCurrent: boolean) => ReactNode
}

/** Answers the choice; undefined if the sheet was closed without one. */
const choose =
  ({ title, options, look, height, option }: Sheet) =>
  (current: string | null): Promise<string | undefined> =>
    nav.show<string>(
      (close) => (
        <SheetFrame title={title} height={height} handle>
          <div className={look}>
            {options.map((label) => (
              <button key={label} type="button" aria-pressed={label === current} onClick={() => close(label)}>
                {option(label, label === current)}
              </button>
            ))}
          </div>
        </SheetFrame>
      ),
      { kind: 'sheet' },
    )

export const chooseModel = choose({
  title: '选择模型',
  options: MODELS,
  look: styles.models!,
  option: (label, isCurrent) => (
    <>
      {label}
      {isCurrent && <Icon of={Check} size={18} />}
    </>
  ),
})

export const chooseMode = choose({
  title: '选择玩法',
  options: MODES,
  look: styles.modes!,
  height: 0.6,
  option: (label) => (
    <>
      <Icon of={Sparkles} />
      <span>{label}</span>
    </>
  ),
})

export const chooseRatio = choose({
  title: '选择比例',
  options: RATIOS,
  look: styles.ratios!,
  option: (label, isCurrent) => (
    <>
      <span className={styles.frame}>
        <i style={{ aspectRatio: label.replace(':', '/') }} data-upright={isUpright(label) || undefined} />
      </span>
      {label}
      <span className={styles.mark}>{isCurrent && <Icon of={CircleCheck} size={16} />}</span>
    </>
  ),
})

function isUpright(ratio: string): boolean {
  const [width = 1, height = 1] = ratio.split(':').map(Number)
  return width < height
}
