/*
 * Shows the user's QR code on a card with their name, and offers two ways on: to the scanner, or
 * to a saved picture of the code. The binding at the end creates the controller from the route's
 * argument; the view looks it up, draws what it reads from the session and passes the button
 * presses back to it.
 */
import { Download, ScanLine } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import background from '@/design/pictures/user_top_background.svg'
import { QrCode } from '@/design/QrCode'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { QrCodeController } from './QrCodeController'
import styles from './QrCodePage.module.css'

/**
 * The height is `auto`, so the picture spans the page's width in its own proportions, and the
 * plain colour shows below it.
 */
const BACKGROUND = `url("${background}") top / 100% auto no-repeat #f7f8f9`

const QrCodePage = observer(function QrCodePage() {
  const own = useController(QrCodeController)
  // Refers to the element around the code alone, so the saved picture holds neither the name nor
  // the buttons. It is filled before a button can be pressed, hence the `!` where `save` is
  // called.
  const code = useRef<HTMLDivElement>(null)
  return (
    <PageFrame title="" background={BACKGROUND}>
      <div className={styles.card}>
        <div className={styles.code}>
          <div ref={code}>
            <QrCode text={own.text} picture={own.userInfo?.avatarUrl ?? ''} />
          </div>
        </div>
        <h1>{own.userInfo?.nickName}</h1>
        <p>扫一扫下面的二维码，添加我为好友</p>
        <div className={styles.ways}>
          <button type="button" onClick={() => own.scan()}>
            <span>
              <Icon of={ScanLine} size={25} />
            </span>
            扫一扫
          </button>
          <button type="button" onClick={() => own.save(code.current!)}>
            <span>
              <Icon of={Download} size={25} />
            </span>
            保存图片
          </button>
        </div>
      </div>
    </PageFrame>
  )
})

export default definePage<'/user/qr_code'>({
  // With 'qr_code' as the source, the controller's `scan` closes this page and doesn't open
  // another scanner.
  bind: (source) => lazyPut(QrCodeController, () => new QrCodeController(source)),
  view: QrCodePage,
})
