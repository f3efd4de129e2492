import { Camera, File, Images } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import styles from './AgentInputBarToolbox.module.css'

const ITEMS = [
  { label: '相册', icon: Images },
  { label: '拍照', icon: Camera },
  { label: '文件', icon: File },
]

export const AgentInputBarToolbox = () => (
  <div className={styles.toolbox}>
    {ITEMS.map(({ label, icon }) => (
      <button key={label} type="button" onClick={() => showSnackbar('提示', '当前功能暂未开放')}>
        <Icon of={icon} weight={1.5} />
        {label}
      </button>
    ))}
  </div>
)
