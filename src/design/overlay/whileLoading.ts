import { feedback } from './feedback'

interface Options {
  /** Shown in place of "加载中". */
  text?: string
  /** `showRing` on the pages of messaging, else a box with the text. Shows the indicator and gives its end. */
  look?: (text?: string) => () => void
}

/**
 * Runs `work` under a loading indicator and answers its result. Meanwhile the pages take no taps. For a single request
 * the option `loading` of the HTTP client does the same.
 */
export async function whileLoading<Result>(
  work: () => Promise<Result>,
  { text, look = (words) => feedback.showLoading(words) }: Options = {},
): Promise<Result> {
  const end = look(text)
  try {
    return await work()
  } finally {
    end()
  }
}
