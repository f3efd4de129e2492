import { computed, observable, observableRef, runInAction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { currentPosition, LocationOff, type Position } from '@/platform/currentPosition'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { distanceMeters } from '../distanceMeters'
import type { MapSight } from '../map/MapSight'
import { type FoundPlace, placeSearch } from '../placeSearch'
import { wgs84ToGcj02 } from '../wgs84ToGcj02'

const NEAR = 16
const START: MapSight = { latitude: 39.909187, longitude: 116.397451, zoom: NEAR }
/** The places are loaded only when the map has rested this long. */
const REST_MS = 350

/** The page for choosing a place to send: near the phone, near the middle of the map, or by its name. */
export class ChatLocationController {
  /** Where the map is to move. The user can move it on from there. */
  @observableRef accessor sight = START
  @observable accessor isLocating = false
  @observable accessor isSearching = false
  @observable accessor searchText = ''
  /** The place that will be sent. */
  @observableRef accessor selected: FoundPlace | null = null
  /** null while they are being loaded, like `results`. */
  @observableRef private accessor nearby: FoundPlace[] | null = null
  @observableRef private accessor results: FoundPlace[] | null = null

  private readonly page = find(OpenPage)
  private readonly newestAround = new Newest()
  private readonly newestSearch = new Newest()
  private myLocation: Position | null = null
  /** The user has moved the map or searched. If the phone finds its own place later, the map mustn't jump there. */
  private looksElsewhere = false
  private timer: ReturnType<typeof setTimeout> | undefined

  onInit() {
    void this.locate()
  }

  onClose() {
    clearTimeout(this.timer)
  }

  @computed get activeList() {
    return this.isSearching ? this.results : this.nearby
  }

  private async locate() {
    this.isLocating = true
    try {
      this.myLocation = wgs84ToGcj02(await currentPosition())
      if (this.page.signal.aborted || this.looksElsewhere) return
      this.sight = { ...this.myLocation, zoom: NEAR }
      await this.loadNearby(this.myLocation)
    } catch (error) {
      if (this.page.signal.aborted) return
      if (!this.looksElsewhere) this.nearby = []
      toast(error instanceof LocationOff ? '请开启定位服务' : '定位失败')
    } finally {
      this.isLocating = false
    }
  }

  private async loadNearby(point: Position) {
    const found = await this.newestAround.of(
      Promise.all([placeSearch.addressOf(point), placeSearch.near(point)]),
    )
    if (!found) return
    const [name, places] = found
    const here: FoundPlace[] = name ? [{ ...point, name, address: '当前位置', distance: '' }] : []
    runInAction(() => {
      this.nearby = [...here, ...places]
      if (!this.isSearching) this.selectFirst()
    })
  }

  onMove(center: Position) {
    this.looksElsewhere = true
    if (this.isSearching) this.endSearch()
    this.selected = null
    this.nearby = null
    this.newestAround.drop()
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.loadNearby(center), REST_MS)
  }

  async search() {
    const keywords = this.searchText.trim()
    if (!keywords) return this.clearSearch()
    this.looksElsewhere = true
    this.isSearching = true
    this.results = null
    this.selected = null
    const found = await this.newestSearch.of(placeSearch.named(keywords))
    if (!found) return
    const { myLocation } = this
    runInAction(() => {
      this.results = myLocation
        ? found.map((place) => ({
            ...place,
            distance: String(Math.round(distanceMeters(myLocation, place))),
          }))
        : found
      this.selectFirst()
    })
  }

  clearSearch() {
    this.endSearch()
    this.selectFirst()
  }

  private endSearch() {
    this.newestSearch.drop()
    this.searchText = ''
    this.isSearching = false
  }

  private selectFirst() {
    this.selected = this.activeList?.[0] ?? null
  }

  select(place: FoundPlace) {
    this.selected = place
    const { latitude, longitude } = place
    this.sight = { latitude, longitude }
  }

  onConfirm() {
    if (!this.selected) return
    const { latitude, longitude, name } = this.selected
    this.page.close({ latitude, longitude, name })
  }
}
