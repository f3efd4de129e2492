import { observer } from 'mobx-react-lite'
import type { PictureUpload } from '@/core/storage/PictureUpload'
import { PictureUploadView } from '@/core/views/PictureUploadView'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { PageFrame } from '@/design/page/PageFrame'
import { Divider } from '@/design/text/Divider'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { IdentityVerificationController } from './IdentityVerificationController'
import styles from './IdentityVerificationPage.module.css'
import cardBack from './pictures/card_back.svg'
import cardFront from './pictures/card_front.svg'

const IdentityVerificationPage = observer(function IdentityVerificationPage() {
  const identity = useController(IdentityVerificationController)
  return (
    <PageFrame
      title="实名认证"
      padding={10}
      footer={<GradientButton onPress={() => identity.submit()}>提交</GradientButton>}
    >
      <Card className={styles.card}>
        <h2>请上传身份证的正反面</h2>
        <Divider />
        <Side
          title="头像面"
          hint="上传您的身份证头像面"
          sample={cardFront}
          picture={identity.front}
          onPress={() => identity.takeFront()}
        />
        <Side
          title="国徽面"
          hint="上传您的身份证国徽面"
          sample={cardBack}
          picture={identity.back}
          onPress={() => identity.takeBack()}
        />
      </Card>
      <Card className={styles.card}>
        <h2>请完善您的个人信息</h2>
        <Divider />
        <label>
          姓名
          <input readOnly value={identity.username} />
        </label>
        <label>
          身份证号
          <input readOnly value={identity.idNumber} />
        </label>
      </Card>
    </PageFrame>
  )
})

interface SideProps {
  title: string
  hint: string
  /** An example that shows until the user has taken a picture. */
  sample: string
  picture: PictureUpload | null
  onPress: () => void
}

const Side = ({ title, hint, sample, picture, onPress }: SideProps) => (
  <div className={styles.side}>
    <div>
      <h3>{title}</h3>
      <p>{hint}</p>
    </div>
    <div className={styles.picture}>
      <button type="button" aria-label={hint} onClick={onPress}>
        <img src={sample} alt="" />
      </button>
      {picture && <PictureUploadView of={picture} />}
    </div>
  </div>
)

export default definePage({
  bind: () => lazyPut(IdentityVerificationController),
  view: IdentityVerificationPage,
})
