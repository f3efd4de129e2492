import { Check } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SearchBox } from '@/design/bar/SearchBox'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imTexts } from '@/design/strings/imTexts'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { TileMap } from '../map/TileMap'
import type { FoundPlace } from '../placeSearch'
import { ChatLocationController } from './ChatLocationController'
import styles from './ChatLocationPage.module.css'

const ChatLocationPage = observer(function ChatLocationPage() {
  const controller = useController(ChatLocationController)
  return (
    <div className={styles.page}>
      <TitleBar
        title={
          <SearchBox
            hint="搜索地址"
            value={controller.searchText}
            onChange={(text) => {
              controller.searchText = text
            }}
            onSearch={() => void controller.search()}
            onClear={() => controller.clearSearch()}
          />
        }
        right={
          <button
            type="button"
            className={styles.send}
            disabled={!controller.selected}
            onClick={() => controller.onConfirm()}
          >
            {imTexts.send}
          </button>
        }
      />
      <div className={styles.map}>
        <TileMap sight={controller.sight} pinSize={40} onMove={(center) => controller.onMove(center)}>
          {controller.isLocating && <ActivityIndicator size={32} className={styles.locating} />}
        </TileMap>
      </div>
      <Places controller={controller} />
    </div>
  )
})

const Places = observer(function Places({ controller }: { controller: ChatLocationController }) {
  const { activeList, selected, isSearching } = controller
  if (!activeList?.length)
    return (
      <p className={styles.empty}>
        {activeList ? isSearching ? '未找到相关地址' : '附近无地址' : <ActivityIndicator />}
      </p>
    )
  return (
    <ul className={styles.places}>
      {activeList.map((place, at) => (
        <li key={at}>
          <button type="button" aria-pressed={place === selected} onClick={() => controller.select(place)}>
            <b>{place.name}</b>
            <small>{detailOf(place)}</small>
            {place === selected && <Icon of={Check} size={20} />}
          </button>
        </li>
      ))}
    </ul>
  )
})

const detailOf = ({ address, distance }: FoundPlace) =>
  [address, distance && `${distance}米`].filter(Boolean).join(' · ')

export default definePage<'/chat_location'>({
  bind: () => lazyPut(ChatLocationController),
  view: ChatLocationPage,
})
