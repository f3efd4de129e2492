import { Check } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SearchBox } from '@/im_common/bar/SearchBox'
import { TitleBar } from '@/im_common/bar/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { Icon } from '@/x_app_design/icon/Icon'
import { ActivityIndicator } from '@/x_app_design/spinner/ActivityIndicator'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { LocationPoi } from '../AMapService'
import { TileMap } from '../map/TileMap'
import { ChatLocationLogic } from './ChatLocationLogic'
import styles from './ChatLocationPage.module.css'

const ChatLocationPage = observer(function ChatLocationPage() {
  const logic = useController(ChatLocationLogic)
  return (
    <div className={styles.page}>
      <TitleBar
        title={
          <SearchBox
            hint="搜索地址"
            value={logic.searchText}
            onChange={(text) => {
              logic.searchText = text
            }}
            onSearch={() => void logic.search()}
            onClear={() => logic.clearSearch()}
          />
        }
        right={
          <button
            type="button"
            className={styles.send}
            disabled={!logic.selected}
            onClick={() => logic.onConfirm()}
          >
            {StrRes.send}
          </button>
        }
      />
      <div className={styles.map}>
        <TileMap sight={logic.sight} pinSize={40} onMove={(center) => logic.onMove(center)}>
          {logic.isLocating && <ActivityIndicator size={32} className={styles.locating} />}
        </TileMap>
      </div>
      <Places logic={logic} />
    </div>
  )
})

const Places = observer(function Places({ logic }: { logic: ChatLocationLogic }) {
  const { activeList, selected, isSearching } = logic
  if (!activeList?.length)
    return (
      <p className={styles.empty}>
        {activeList ? isSearching ? '未找到相关地址' : '附近无地址' : <ActivityIndicator />}
      </p>
    )
  return (
    <ul className={styles.places}>
      {activeList.map((poi, at) => (
        <li key={at}>
          <button type="button" aria-pressed={poi === selected} onClick={() => logic.onSelectPoi(poi)}>
            <b>{poi.name}</b>
            <small>{detailOf(poi)}</small>
            {poi === selected && <Icon of={Check} size={20} />}
          </button>
        </li>
      ))}
    </ul>
  )
})

const detailOf = ({ address, distance }: LocationPoi) =>
  [address, distance && `${distance}米`].filter(Boolean).join(' · ')

export default definePage<'/chat_location'>({
  bind: () => lazyPut(ChatLocationLogic),
  view: ChatLocationPage,
})
