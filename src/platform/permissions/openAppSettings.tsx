import { nav } from '../navigation'
import styles from './openAppSettings.module.css'

/** A page can't open the system's settings: it shows the way there. */
export async function openAppSettings() {
  await nav.show<void>((close) => <SettingsHint onClose={() => close()} />, { kind: 'sheet' })
}

function SettingsHint({ onClose }: { onClose: () => void }) {
  return (
    <div className={styles.sheet}>
      <h2>在设置中开启权限</h2>
      <ol>
        <li>点击浏览器地址栏左侧的图标</li>
        <li>选择“权限”或“网站设置”</li>
        <li>允许需要的权限，然后返回重试</li>
      </ol>
      <p>从桌面图标打开时：系统设置 → 应用 → 本应用 → 权限</p>
      <button type="button" onClick={onClose}>
        我知道了
      </button>
    </div>
  )
}
