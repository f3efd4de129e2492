import 'leaflet/dist/leaflet.css'
import { map as createMap, tileLayer } from 'leaflet'
import type { Position } from '@/platform/currentPosition'
import { settings } from '@/settings'
import type { MapSight } from './MapSight'

/** The nearness of a map that opens on a sight without any. */
const ZOOM = 16
const GLIDE = { duration: 250, easing: 'ease-out' }

const TILES = '/appmaptile?lang=zh_cn&size=1&scale=1&style=8&x={x}&y={y}&z={z}'

interface Options {
  sight: MapSight
  /** The place stays in the middle while the user zooms. */
  isFixed: boolean
  /** Runs when the user begins to move the map, and at each step. */
  onMove?: (center: Position) => void
}

export interface OpenMap {
  show(sight: MapSight): void
  close(): void
}

/** Draws a map into a box. The box needs its size before. */
export function openMap(box: HTMLElement, { sight, isFixed, onMove }: Options): OpenMap {
  const zooming = isFixed ? 'center' : true
  const map = createMap(box, {
    attributionControl: false,
    zoomControl: false,
    trackResize: false,
    dragging: !isFixed,
    keyboard: !isFixed,
    touchZoom: zooming,
    doubleClickZoom: zooming,
    scrollWheelZoom: zooming,
    maxZoom: 18,
    center: [sight.latitude, sight.longitude],
    zoom: sight.zoom ?? ZOOM,
  })
  let isUsers = true
  /** The map tells only of the user's moves. Its own are over at once, so that no later one can be taken for them. */
  const byItself = (move: () => void) => {
    isUsers = false
    move()
    isUsers = true
  }
  const show = ({ latitude, longitude, zoom = map.getZoom() }: MapSight) => {
    const way = map.latLngToContainerPoint([latitude, longitude]).subtract(map.getSize().divideBy(2))
    const isNear = zoom === map.getZoom() && map.getSize().contains(way)
    byItself(() => map.setView([latitude, longitude], zoom, { animate: false }))
    // The map is there already; only its picture glides.
    if (isNear) map.getPane('tilePane')!.animate({ translate: [`${way.x}px ${way.y}px`, '0'] }, GLIDE)
  }
  tileLayer(settings.mapTileUrl + TILES, { maxNativeZoom: 19, maxZoom: 18 }).addTo(map)
  // A zoom moves the map only at its end. What was listed until then could be chosen meanwhile, and would be lost.
  map.on('movestart move', () => {
    const { lat: latitude, lng: longitude } = map.getCenter()
    if (isUsers) onMove?.({ latitude, longitude })
  })
  const room = new ResizeObserver(() => byItself(() => map.invalidateSize()))
  room.observe(box)
  return {
    show,
    close() {
      room.disconnect()
      map.remove()
    },
  }
}
