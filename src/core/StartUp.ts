import { observable, reaction } from 'mobx'
import { retries } from '@/design/refresh/retries'
import { connectivity } from '@/platform/connectivity/connectivity'
import { find } from '@/platform/registry'
import { Dictionaries } from './dictionaries/Dictionaries'
import { ServerParameters } from './parameters/ServerParameters'
import { LoginSession } from './session/LoginSession'
import { PublishedVersion } from './version/PublishedVersion'

const READY_AT_LATEST_MS = 1000

/**
 * What the application asks for at its start: the login that the device remembers, the latest version, dictionaries
 * and parameters. What fails, or finds no network, is made up for when the network is back or anything else is tried
 * again.
 */
export class StartUp {
  /** True once the tabs may show: the login has been restored, or a second has passed. */
  @observable accessor isReady = false
  /** Fulfilled when everything has been tried once, however it went. */
  readonly settled: Promise<void>

  private readonly session = find(LoginSession)
  private readonly version = find(PublishedVersion)
  private readonly dictionaries = find(Dictionaries)
  private readonly parameters = find(ServerParameters)
  private readonly life = new AbortController()
  /** The tasks of the start that haven't succeeded yet and aren't running. */
  private readonly missing = new Set([
    () => this.version.load(),
    () => this.dictionaries.load(),
    () => this.parameters.loadWeChatConfig(),
    () => this.loadSpeakConfig(),
  ])

  constructor() {
    const ownSpeakConfig = () => this.parameters.loadSpeakConfig()
    // The start doesn't wait for this one.
    const loadOwn = () => void this.load(ownSpeakConfig)
    this.session.subscribe({ onLogin: loadOwn, onRefresh: loadOwn })
    setTimeout(() => this.show(), READY_AT_LATEST_MS)
    this.settled = this.run()
    reaction(
      () => connectivity.type,
      () => this.run(),
      { signal: this.life.signal },
    )
    retries.follow(() => this.run(), this.life.signal)
  }

  onClose() {
    this.life.abort()
  }

  private async run() {
    // Without a network too: messages above all, which the device keeps, can be read then.
    const restored = attempt(() => this.session.restore()).then(() => this.show())
    // Browsers send only some requests at a time. The first products and messages go before what nobody waits for.
    await restored
    if (connectivity.isOnline) await Promise.all([...this.missing].map((task) => this.load(task)))
  }

  private async load(task: () => Promise<void>) {
    this.missing.delete(task)
    if (!(await attempt(task))) this.missing.add(task)
  }

  private show() {
    this.isReady = true
  }

  /** Loads the rules of the speaking page for a guest. A signed-in user gets them with the login. */
  private async loadSpeakConfig() {
    await this.session.restore()
    if (!this.session.isLoggedIn) await this.parameters.loadSpeakConfig()
  }
}

async function attempt(task: () => Promise<unknown>): Promise<boolean> {
  try {
    await task()
    return true
  } catch (error) {
    console.warn('At the start:', error)
    return false
  }
}
