import { language } from '@/design/strings/language'

/** How the language in force writes a date, for `formatTime`. */
export const getTimeFormat1 = () => (language.isChinese ? 'yyyy年MM月dd日' : 'yyyy/MM/dd')

/** The same with the time to the second. */
export const getTimeFormat4 = () => `${getTimeFormat1()} HH:mm:ss`
