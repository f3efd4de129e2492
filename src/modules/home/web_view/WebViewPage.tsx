import { AppBar } from '@/design/bar/AppBar'
import { BackButton } from '@/design/bar/BackButton'
import { Snackbar } from '@/design/overlay/Snackbar'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { WebViewController } from './WebViewController'
import styles from './WebViewPage.module.css'

function WebViewPage() {
  const web = useController(WebViewController)
  return (
    <div className={styles.page}>
      <AppBar title={web.pageTitle} leading={<BackButton onPress={() => web.handleWebBack()} />} />
      {web.webUrl ? (
        <>
          {/*
           * The sandbox gives the web page an origin of its own, so that it can't reach the application's data, and
           * keeps it inside its frame.
           */}
          <iframe
            className={styles.web}
            title={web.pageTitle}
            src={web.webUrl}
            sandbox="allow-scripts allow-forms"
            referrerPolicy="no-referrer"
          />
          {web.isOffline && <Snackbar title="加载失败" message="网络错误（错误码：-2）" />}
        </>
      ) : (
        <EmptyState type="content" hint="网页地址不正确" />
      )}
    </div>
  )
}

export default definePage<'/web_view'>({
  bind: ({ webUrl, title }) => lazyPut(WebViewController, () => new WebViewController(webUrl, title)),
  view: WebViewPage,
})
