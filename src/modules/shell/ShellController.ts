import { observable, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Messaging } from '@/core/messaging/Messaging'
import { StartUp } from '@/core/StartUp'
import { LoginSession } from '@/core/session/LoginSession'
import { RealNameQuestion } from '@/core/session/RealNameQuestion'
import { PublishedVersion } from '@/core/version/PublishedVersion'
import { updateApp } from '@/core/version/updateApp'
import { retries } from '@/design/refresh/retries'
import { nav, OpenPage } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { showBadge } from '@/platform/showBadge'
import { settings } from '@/settings'
import { tabs } from './tabs'

const Tab = z.object({ currentIndex: z.int().check(z.gte(0), z.lt(tabs.length)) })
const LAST_SHOWN_VERSION = 'lastShownDialogVersion'

/** The tab bar: the shown tab, the badges, and the dialogs that a start of the application may open. */
export class ShellController {
  @observable accessor currentIndex = 0
  /** The tab that is being drawn ahead of time, behind the shown one; -1 for none. */
  @observable accessor preparedIndex = -1

  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  private readonly version = find(PublishedVersion)
  private readonly messaging = find(Messaging)
  private readonly start = find(StartUp)

  constructor(private readonly isAutoLogin = false) {}

  get unreadMsgCount() {
    return this.messaging.unreadMsgCount
  }

  onInit() {
    this.page.keep(this, Tab)
    // `fireImmediately`, because the icon may still show the number from the last time.
    reaction(() => this.unreadMsgCount, showBadge, { signal: this.page.signal, fireImmediately: true })
    if (this.isAutoLogin) void this.lock()
  }

  async onReady() {
    const { signal } = this.page
    // Imported only after the login, because it loads the messaging code, which a guest doesn't need.
    when(() => this.session.isLoggedIn, { signal })
      .then(() => fetchAhead(() => import('./returnToRoom')))
      .then((module) => module?.returnToRoom(signal))
      .catch(() => {})
    await this.start.settled
    if (this.page.isClosed) return
    void this.prepareTabs()
    const questions = [() => this.askForRealName()]
    // If the version is known already, its dialogs come first. Otherwise they come last, so that the other ones don't
    // wait for the network.
    if (this.version.record) questions.unshift(() => this.tellOfVersions())
    else questions.push(() => this.tellOfVersions())
    questions.push(() => this.inviteToDividend())
    for (const ask of questions) await ask()
  }

  select(index: number) {
    this.currentIndex = index
    // Tries again what failed while the tab was drawn ahead of time.
    retries.tell()
  }

  /** Prepares the other tabs once the messages have loaded, so as not to delay them. */
  private async prepareTabs() {
    await this.messaging.settled()
    const module = await fetchAhead(() => import('./prepareTabs'))
    await module?.prepareTabs(this.page, (index) => {
      this.preparedIndex = index
    })
  }

  private async lock() {
    if (!(await this.session.isRestored())) return
    const { lockScreen } = await import('./lock/lockScreen')
    await lockScreen()
  }

  /**
   * Waits until no other page or dialog covers the tabs, so that a dialog of the start never interrupts a form. Called
   * right before each dialog, since the user may open a page while the dialog's module loads. What leaves the screen
   * still covers them: another page or dialog may follow it.
   */
  private async uncovered() {
    await when(() => nav.drawn.at(-1) === this.page)
  }

  private async askForRealName() {
    await this.uncovered()
    await find(RealNameQuestion).ask()
  }

  private async inviteToDividend() {
    await this.messaging.settled()
    if (!this.session.isLoggedIn) return
    // Not even its code is read while the user does something else.
    await this.uncovered()
    const module = await fetchAhead(() => import('../home/dividend/inviteToDividend'))
    await module?.inviteToDividend(() => this.uncovered())
  }

  private async tellOfVersions() {
    await when(() => this.version.record !== null)
    await this.offerUpdate()
    await this.showReleaseNotes()
  }

  /** Offers a new version, but only if the server marks it as one that may ask at the start. */
  private async offerUpdate() {
    if (!this.version.isOfferedAtStart) return
    await this.uncovered()
    await updateApp(() => this.uncovered())
  }

  /** Shows what is new, once after each installation or update. */
  private async showReleaseNotes() {
    if (preferences.get(LAST_SHOWN_VERSION) === settings.appVersion) return
    const module = await fetchAhead(() => import('./VersionPromptDialog'))
    if (!module) return
    await this.uncovered()
    preferences.set(LAST_SHOWN_VERSION, settings.appVersion)
    await module.VersionPromptDialog.show(this.version.record?.updateContent)
  }
}
