import { computed, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import type { AppVersion } from '@/api/records/AppVersion'
import { settings } from '@/settings'
import { compareVersion } from './compareVersion'

/** Whether a newer version of the application has been published. */
export class AppVersionService {
  /** The latest version; null until the server has told. */
  @observableRef accessor appVersion: AppVersion | null = null

  @computed get updateType(): number {
    return this.appVersion?.updateType ?? 1
  }

  @computed get hasNewVersion(): boolean {
    return compareVersion(this.appVersion?.versionName ?? '1.0.0', settings.appVersion) > 0
  }

  async checkForUpdates() {
    this.appVersion = await Apis.appVersionInfo({ quiet: true })
  }
}
