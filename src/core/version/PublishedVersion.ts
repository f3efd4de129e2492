import { computed, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { AppVersion } from '@/api/records/AppVersion'
import { settings } from '@/settings'
import { compareVersion } from './compareVersion'

/** The latest version of the application that the operator has published. */
export class PublishedVersion {
  /** null until the server has told. */
  @observableRef accessor record: AppVersion | null = null

  /** Whether it is offered at each start, not only on the page about the application. */
  get isOfferedAtStart(): boolean {
    return this.record?.updateType === 0
  }

  @computed get isNewer(): boolean {
    return compareVersion(this.record?.versionName ?? '1.0.0', settings.appVersion) > 0
  }

  async load(options: CallOptions = { quiet: true }) {
    this.record = await Apis.appVersionInfo(options)
  }
}
