import { Map as MapGlyph } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { TileMap } from '../map/TileMap'
import styles from './MapView.module.css'
import { SentPlace } from './SentPlace'

function MapView() {
  const place = useController(SentPlace)
  return (
    <div className={styles.page}>
      <TitleBar title={imTexts.location} />
      <div className={styles.map}>
        <TileMap sight={place.sight} isFixed pinSize={30} />
      </div>
      <footer className={styles.place}>
        <p>{place.address}</p>
        <button type="button" aria-label="打开地图应用" onClick={() => place.openMapSheet()}>
          <Icon of={MapGlyph} size={20} />
        </button>
      </footer>
    </div>
  )
}

export default definePage<'/map_view'>({
  bind: ({ latitude, longitude, address }) =>
    lazyPut(SentPlace, () => new SentPlace(latitude, longitude, address)),
  view: MapView,
})
