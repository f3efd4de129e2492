import { language } from '@/design/strings/language'

/** The pattern for a date in the present language, for `formatTime`. */
export const dayPattern = () => (language.isChinese ? 'yyyy年MM月dd日' : 'yyyy/MM/dd')

/** The same pattern with the time, to the second. */
export const momentPattern = () => `${dayPattern()} HH:mm:ss`
