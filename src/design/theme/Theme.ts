import { observable } from 'mobx'
import { preferences } from '@/platform/preferences/preferences'

export const THEME_MODES = { system: '跟随系统', light: '浅色主题', dark: '深色主题' } as const
type ThemeMode = keyof typeof THEME_MODES

/** The theme that the user chose. Every mode shows the light look; the dark one differs in three text styles. */
export class Theme {
  @observable accessor mode: ThemeMode = readMode()

  onInit() {
    this.apply()
  }

  get modeName() {
    return THEME_MODES[this.mode]
  }

  get isDarkMode() {
    return this.mode === 'dark' || (this.mode === 'system' && systemIsDark())
  }

  setMode(mode: ThemeMode) {
    this.mode = mode
    preferences.set('theme_mode', mode)
    this.apply()
  }

  toggle() {
    this.setMode(this.isDarkMode ? 'light' : 'dark')
  }

  private apply() {
    if (typeof document !== 'undefined') document.documentElement.dataset.theme = this.mode
  }
}

function readMode(): ThemeMode {
  const stored = preferences.get<string>('theme_mode')
  return stored === 'light' || stored === 'dark' ? stored : 'system'
}

const systemIsDark = () =>
  typeof matchMedia === 'function' && matchMedia('(prefers-color-scheme: dark)').matches
