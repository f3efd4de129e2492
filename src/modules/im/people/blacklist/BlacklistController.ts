/*
 * Keeps the list of blocked people in step with the messaging engine. Every change the engine
 * reports leads to a full reload, so removing somebody doesn't touch the list here: the engine's
 * `blacklistDeleted` event brings the new one.
 */
import { observableRef } from 'mobx'
import { showName } from '@/core/messaging/showName'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { knownList } from '@/modules/im/records/knownList'
import { imEngine } from '@/platform/im_engine'
import type { BlacklistInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'

/** The people whom the user has blocked. */
export class BlacklistController implements Lifecycle {
  /** null if it isn't known whom, because nothing has come yet; undefined until the list has been read. */
  @observableRef accessor blacklist: BlacklistInfo[] | null | undefined
  private readonly page = find(OpenPage)
  private readonly loads = new Newest()

  onInit() {
    // The page's signal ties these listeners to the life of the page. `syncFinish` is among them
    // because a sync can bring a list that wasn't known before.
    for (const change of ['blacklistAdded', 'blacklistDeleted', 'syncFinish'] as const) {
      imEngine.on(change, () => this.load(), this.page.signal)
    }
    void this.load()
  }

  async removeFromBlacklist(blocked: BlacklistInfo) {
    const message = `确定将 "${showName(blocked)}" 移出黑名单？`
    if (!(await askToConfirm({ look: MessagingQuestion, message }))) return
    await whileLoading(() => imEngine.removeBlacklist(blocked.userID), { look: showRing })
  }

  private async load() {
    const list = await this.loads.of(knownList(() => imEngine.getBlacklist()))
    // null is stored, as it means "not known", but undefined leaves the present list in place.
    if (list !== undefined) this.blacklist = list
  }
}
