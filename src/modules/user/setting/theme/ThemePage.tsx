/*
 * Lets the user pick one of three theme modes, or flip between dark and light with a switch, and
 * shows a sample of the result. All state is in the `Theme` controller: the rows call `setMode` or
 * `toggle`, and the observing page redraws from `mode`, `isDarkMode` and `modeName`. Both cards
 * build their lines from the same `Row`.
 */
import { MonitorSmartphone, Moon, Sun } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Card } from '@/design/form/Card'
import { Radio } from '@/design/form/Radio'
import { Switch } from '@/design/form/Switch'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { THEME_MODES, Theme } from '@/design/theme/Theme'
import { definePage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import styles from './ThemePage.module.css'

/**
 * In the order shown. `as const` keeps each `mode` a literal type, so that it can index
 * `THEME_MODES` and be passed to `setMode`. The names of the modes come from there, and only the
 * hints and icons are set here.
 */
const CHOICES = [
  { mode: 'system', hint: '根据系统设置自动切换', icon: MonitorSmartphone },
  { mode: 'light', hint: '始终使用浅色主题', icon: Sun },
  { mode: 'dark', hint: '始终使用深色主题', icon: Moon },
] as const

/** The choice between a light look, a dark one, and that of the phone. */
const ThemePage = observer(function ThemePage() {
  const theme = useController(Theme)
  return (
    <PageFrame title="主题设置" padding={16}>
      <div className={styles.cards}>
        <Card className={styles.card}>
          {CHOICES.map(({ mode, hint, icon }) => {
            // Compares the chosen mode, not the look that results from it. With "system" chosen on
            // a dark phone, the row for "dark" stays unmarked.
            const isChosen = theme.mode === mode
            return (
              <Row
                key={mode}
                icon={icon}
                isMarked={isChosen}
                title={THEME_MODES[mode]}
                hint={hint}
                onPress={() => theme.setMode(mode)}
              >
                <Radio selected={isChosen} />
              </Row>
            )
          })}
        </Card>
        <Card className={styles.card}>
          <Row
            icon={theme.isDarkMode ? Moon : Sun}
            isMarked
            title="快速切换"
            hint={`当前: ${theme.modeName}`}
            onPress={() => theme.toggle()}
          >
            <Switch on={theme.isDarkMode} label="深色主题" onChange={() => theme.toggle()} />
          </Row>
        </Card>
        <Preview />
      </div>
    </PageFrame>
  )
})

interface RowProps {
  /**
   * Derived from the `of` property of `Icon`, so a row takes whatever `Icon` can draw.
   */
  icon: Parameters<typeof Icon>[0]['of']
  /**
   * Sets the `data-marked` attribute for the style sheet. React leaves the attribute out when its
   * value is undefined, so an unmarked row doesn't carry it at all.
   */
  isMarked: boolean
  title: string
  hint: string
  onPress: () => void
  /**
   * The control at the end of the row, such as a radio or a switch.
   */
  children: ReactNode
}

/**
 * The children stand beside the button, not in it, because HTML allows no interactive content
 * inside a button. It also keeps a tap on the switch from pressing the row as well, which would
 * toggle the theme twice.
 */
const Row = ({ icon, isMarked, title, hint, onPress, children }: RowProps) => (
  <div className={styles.row}>
    <button type="button" data-marked={isMarked ? '' : undefined} onClick={onPress}>
      <Icon of={icon} />
      <b>{title}</b>
      <small>{hint}</small>
    </button>
    {children}
  </div>
)

/**
 * A sample only: its buttons have no handlers. It takes no properties, so its colours come from
 * the styles alone.
 */
const Preview = () => (
  <Card className={styles.preview}>
    <h2>主题预览</h2>
    <div>
      <button type="button" className={styles.main}>
        主要按钮
      </button>
      <button type="button">次要按钮</button>
    </div>
    <section>
      <h3>卡片示例</h3>
      这是一个卡片内容示例，展示当前主题的颜色效果。
    </section>
  </Card>
)

export default definePage<'/common/theme'>({ view: ThemePage })
