import { ChevronDown, Expand, WandSparkles } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './AgentInputBarParamChips.module.css'
import { chooseMode, chooseModel, chooseRatio } from './choosePictureOption'
import { HdGlyph } from './HdGlyph'
import type { PictureOptions } from './PictureOptions'

const OPERATIONS = [
  { label: '扩图', icon: Expand },
  { label: '消除', icon: WandSparkles },
  { label: '变清晰', icon: HdGlyph },
]

interface Props {
  options: PictureOptions
  onChange: (options: PictureOptions) => void
}

export function AgentInputBarParamChips({ options, onChange }: Props) {
  const { model, mode, ratio, ops } = options
  const choose = async <Key extends 'model' | 'mode' | 'ratio'>(
    key: Key,
    ask: (current: PictureOptions[Key]) => Promise<string | undefined>,
  ) => {
    const chosen = await ask(options[key])
    if (chosen) onChange({ ...options, [key]: chosen })
  }
  const toggle = (label: string) =>
    onChange({
      ...options,
      ops: ops.includes(label) ? ops.filter((other) => other !== label) : [...ops, label],
    })
  return (
    <div className={styles.chips} data-scroll-x>
      <Chip label={model} onPress={() => void choose('model', chooseModel)} />
      <Chip label={mode ?? '玩法'} onPress={() => void choose('mode', chooseMode)} />
      <Chip label={ratio} onPress={() => void choose('ratio', chooseRatio)} />
      {OPERATIONS.map(({ label, icon }) => (
        <Chip
          key={label}
          label={label}
          icon={icon}
          selected={ops.includes(label)}
          onPress={() => toggle(label)}
        />
      ))}
    </div>
  )
}

interface ChipProps {
  label: string
  onPress: () => void
  /** The icon of a chip that is switched on and off. Chips without one open a sheet. */
  icon?: ComponentProps<typeof Icon>['of']
  selected?: boolean
}

const Chip = ({ label, icon, selected, onPress }: ChipProps) => (
  <button type="button" aria-pressed={selected} onClick={onPress}>
    {icon && <Icon of={icon} size={14} />}
    {label}
    {!icon && <Icon of={ChevronDown} size={14} />}
  </button>
)
