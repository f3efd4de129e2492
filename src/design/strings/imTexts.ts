import { language } from './language'
import type { Texts } from './zh'

/** A text of the messaging part by its key, in the language in force; views that read it follow a change. */
export const imTexts = new Proxy({} as Texts, { get: (_, key: keyof Texts) => language.texts[key] })
