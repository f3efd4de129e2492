import { storedFiles } from '@/platform/files'
import { formatTime } from '@/platform/time/formatTime'

const FOLDER = 'meeting_logs'
/** How many older files are kept beside the present one. */
const KEPT_FILES = 2
const WRITE_AFTER_MS = 5000
/** The whole file is written each time: the longer it is, the longer the next write waits. */
const CHARACTERS_PER_MS = 20
/**
 * What would let a reader of the log in somewhere, in addresses, in JSON and in JSON that stands in JSON. It comes with
 * what servers answer, and with errors.
 */
const SECRET =
  /((?:secret|token|password|pwd|signature|authorization|credential)\\?"?\s*[=:]\s*\\?"?(?:Bearer )?)[^&"\\\s,}]+/gi

/**
 * A log of calls and meetings, to find the causes of faults. Each start of the application has its own file, which the
 * user can share from the settings. Logging never fails.
 */
class Logger {
  private path?: string
  private text = ''
  private opening?: Promise<void>
  private timer?: ReturnType<typeof setTimeout>

  /** Opens the file with the first call or meeting. Later ones use the same file. */
  init(): Promise<void> {
    return (this.opening ??= this.open().catch((error) => console.warn('No meeting log:', error)))
  }

  /**
   * A function that writes lines of one origin, such as "[SRS] Joined room: 8812". An `error` follows with its message
   * and where it comes from.
   */
  from(origin: 'SRS' | 'MeetingSignal' | 'MeetingRoom' | 'MeetingDetail') {
    return (message: string, error?: unknown) => {
      const reason = error instanceof Error ? `: ${error.message}\n${error.stack ?? ''}` : ''
      this.log(`[${origin}] ${message}${reason}`)
    }
  }

  /** Writes a line, without the secrets in it. */
  log(message: string) {
    const line = `${now()} [INFO] ${message.replace(SECRET, '$1***')}`
    console.debug(line)
    if (!this.path) return
    this.text += `${line}\n`
    const waitMs = WRITE_AFTER_MS + this.text.length / CHARACTERS_PER_MS
    this.timer ??= setTimeout(() => this.write().catch(() => {}), waitMs)
  }

  /** The file with everything logged so far; null before the first call or meeting. */
  async getLogFile(): Promise<File | null> {
    await this.opening
    return this.path ? this.write() : null
  }

  private async open() {
    const files = await storedFiles.list(FOLDER)
    const old = files
      .filter((path) => path.endsWith('.log'))
      .sort()
      .slice(0, -KEPT_FILES)
    await Promise.all(old.map((path) => storedFiles.remove(path)))
    const rule = '='.repeat(60)
    const head = [rule, 'Meeting Log Session', `Started: ${now()}`, `Platform: ${navigator.userAgent}`, rule]
    this.text = `${head.join('\n')}\n`
    const path = `${FOLDER}/meeting_${formatTime(Date.now(), 'yyyyMMdd_HHmmss')}.log`
    await storedFiles.write(path, new Blob())
    this.path = path
  }

  private write(): Promise<File> {
    clearTimeout(this.timer)
    this.timer = undefined
    return storedFiles.write(this.path!, new Blob([this.text], { type: 'text/plain' }))
  }
}

function now(): string {
  const moment = Date.now()
  return `${formatTime(moment, 'yyyy-MM-ddTHH:mm:ss')}.${String(moment % 1000).padStart(3, '0')}`
}

export const MeetingLog = new Logger()
