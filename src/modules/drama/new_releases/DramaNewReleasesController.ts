import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { DramaFilterController, type DramaPage } from '../filter/DramaFilterController'

/** The dramas that came out lately. They have their own filter conditions. */
export class DramaNewReleasesController extends DramaFilterController {
  protected override readonly dictType = 'dramaNewReleasesCond'

  protected override loadDramas(page: DramaPage, channel: string, options: CallOptions) {
    return Apis.dramaInfoNewDramaListV1({ ...page, channel }, options)
  }
}
