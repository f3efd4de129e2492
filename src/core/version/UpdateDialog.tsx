import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { AppVersion } from '@/api/records/AppVersion'
import { GradientButton } from '@/design/button/GradientButton'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { appUpdate } from './AppUpdate'
import { PublishedVersion } from './PublishedVersion'
import styles from './UpdateDialog.module.css'

/** Offers a newer version of the application, and follows it on its way to the phone. */
export const UpdateDialog = {
  show: () =>
    nav.show<void>((close) => <Dialog version={find(PublishedVersion).record!} onClose={() => close()} />, {
      dismissible: false,
    }),
}

interface Props {
  version: AppVersion
  onClose: () => void
}

const Dialog = observer(function Dialog({ version, onClose }: Props) {
  const { content, actions } = looks[appUpdate.state](version, onClose)
  return (
    <div className={styles.dialog}>
      <h2>更新程序 V{version.versionName ?? '新版本'}</h2>
      <div className={styles.content}>{content}</div>
      <div className={styles.actions}>{actions}</div>
    </div>
  )
})

type Look = (version: AppVersion, onClose: () => void) => { content: ReactNode; actions: ReactNode }

const stopped =
  (text: string): Look =>
  (_, onClose) => ({
    content: <p className={styles.problem}>{text}</p>,
    actions: (
      <>
        <Later onPress={onClose}>关闭</Later>
        <Now onPress={() => appUpdate.download()}>重新下载</Now>
      </>
    ),
  })

const looks: Record<typeof appUpdate.state, Look> = {
  offered: ({ functionDesc }, onClose) => ({
    content: (
      <>
        <h3>更新内容:</h3>
        <p>{functionDesc ?? '发现新版本，是否更新?'}</p>
      </>
    ),
    actions: (
      <>
        <Later onPress={onClose}>稍后更新</Later>
        <Now onPress={() => appUpdate.start()}>立即更新</Now>
      </>
    ),
  }),
  downloading: ({ fileSize }) => ({
    content: <Progress size={fileSize ?? 0} />,
    actions: (
      <button type="button" className={styles.cancel} onClick={() => appUpdate.cancel()}>
        取消下载
      </button>
    ),
  }),
  downloaded: (_, onClose) => ({
    content: <p>新版本已下载完成，是否立即安装？</p>,
    actions: (
      <>
        <Later onPress={onClose}>稍后安装</Later>
        <Now
          onPress={() => {
            onClose()
            void appUpdate.install()
          }}
        >
          立即安装
        </Now>
      </>
    ),
  }),
  cancelled: stopped('下载已取消。'),
  failed: stopped('下载失败，请重试。'),
}

const Later = (props: { children: string; onPress: () => void }) => (
  <GradientButton width={70} background="#eee" color="var(--color-label)" {...props} />
)
const Now = (props: { children: string; onPress: () => void }) => <GradientButton width={70} {...props} />

/** A component of its own, so that a piece of the download that arrives redraws only this. */
const Progress = observer(function Progress({ size }: { size: number }) {
  const { progress } = appUpdate
  const amounts = progress ? [(progress * size).toFixed(2), size.toFixed(2)] : ['0', String(size)]
  return (
    <>
      <p className={styles.percentage}>下载进度: {(progress * 100).toFixed(1)}%</p>
      <progress value={progress} />
      <p className={styles.size}>{amounts.map((amount) => `${amount} MB`).join(' / ')}</p>
    </>
  )
})
