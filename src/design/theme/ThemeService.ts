import { observable } from 'mobx'
import { preferences } from '@/platform/preferences/preferences'

export const THEME_MODES = { system: '跟随系统', light: '浅色主题', dark: '深色主题' } as const
type ThemeMode = keyof typeof THEME_MODES

/** The theme that the user chose. Every mode shows the light look; the dark one differs in three text styles. */
export class ThemeService {
  @observable accessor themeMode: ThemeMode = readMode()

  onInit() {
    this.apply()
  }

  get themeModeDisplayName() {
    return THEME_MODES[this.themeMode]
  }

  get isDarkMode() {
    return this.themeMode === 'dark' || (this.themeMode === 'system' && systemIsDark())
  }

  setThemeMode(mode: ThemeMode) {
    this.themeMode = mode
    preferences.set('theme_mode', mode)
    this.apply()
  }

  toggleTheme() {
    this.setThemeMode(this.isDarkMode ? 'light' : 'dark')
  }

  private apply() {
    if (typeof document !== 'undefined') document.documentElement.dataset.theme = this.themeMode
  }
}

function readMode(): ThemeMode {
  const stored = preferences.get<string>('theme_mode')
  return stored === 'light' || stored === 'dark' ? stored : 'system'
}

const systemIsDark = () =>
  typeof matchMedia === 'function' && matchMedia('(prefers-color-scheme: dark)').matches
