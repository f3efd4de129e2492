import { MapPin, ShoppingCart } from 'lucide-react'
import { useState } from 'react'
import { definePage } from '@/platform/navigation'
import { UnreadCountView } from '@/x_app_design/badge/UnreadCountView'
import { XSearchAppBar } from '@/x_app_design/bar/XSearchAppBar'
import { XBottomButton } from '@/x_app_design/button/XBottomButton'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { XCustomRadio } from '@/x_app_design/form/XCustomRadio'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { XGradientSwitch } from '@/x_app_design/form/XGradientSwitch'
import { XStarWidget } from '@/x_app_design/form/XStarWidget'
import { XTextArea } from '@/x_app_design/form/XTextArea'
import { XTextField } from '@/x_app_design/form/XTextField'
import { XTextProgressStep } from '@/x_app_design/form/XTextProgressStep'
import { Icon } from '@/x_app_design/icon/Icon'
import { toast } from '@/x_app_design/overlay/feedback'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { QrCode } from '@/x_app_design/qr/QrCode'
import { SwipeRow } from '@/x_app_design/swipe/SwipeRow'
import { XTagLabel } from '@/x_app_design/tag/XTagLabel'
import { XClickablePhoneText } from '@/x_app_design/text/XClickablePhoneText'
import { XDivider } from '@/x_app_design/text/XDivider'
import { Wheel } from '@/x_app_design/wheel/Wheel'
import { Wheels } from '@/x_app_design/wheel/Wheels'
import styles from './gallery.module.css'

const CAPTIONS = ['非常差', '差', '一般', '好', '非常好']

function ViewsPage() {
  const [text, setText] = useState('')
  const [on, setOn] = useState(true)
  const [rating, setRating] = useState(3)
  const [keyword, setKeyword] = useState('')
  return (
    <PageFrame
      appBar={
        <XSearchAppBar
          hint="搜索商品"
          showSearch
          value={keyword}
          onChange={setKeyword}
          onSearch={(text) => toast(`搜索：${text}`)}
        />
      }
      footer={<XBottomButton onPress={() => toast('确定')}>确定</XBottomButton>}
    >
      <div className={styles.list}>
        <div className={styles.line}>
          <XGradientButton onPress={() => toast('登录')}>登录</XGradientButton>
          <XGradientButton width={100}>不可用</XGradientButton>
        </div>
        <XFormColumn>
          <XFormBanner title="昵称" value="小明" arrow onPress={() => toast('昵称')} />
          <XDivider height={30} />
          <XFormBanner
            title="消息免打扰"
            trailing={<XGradientSwitch label="消息免打扰" on={on} onChange={setOn} />}
          />
          <XDivider height={30} />
          <XFormBanner
            leading={<Icon of={MapPin} size={18} />}
            value="没有标题的一行，值很长很长很长很长很长很长很长"
            arrow
          />
        </XFormColumn>
        <XTextField
          leading="+86"
          placeholder="最多十五个字符"
          maxCharacters={15}
          value={text}
          onChange={setText}
        />
        <XFormColumn>
          <XTextArea rows={3} placeholder="几行文字" value={text} onChange={setText} />
        </XFormColumn>
        <XFormColumn>
          <div className={styles.line}>
            <XCustomRadio selected={on} onPress={() => setOn(!on)} label="选择" />
            <XCustomRadio selected={!on} onPress={() => setOn(!on)} label="不选" />
            <XCustomRadio selected={false} enabled={false} />
            <UnreadCountView count={5} />
            <UnreadCountView count={99} />
            <UnreadCountView count={100} />
            <UnreadCountView count={5} muted />
          </div>
        </XFormColumn>
        <XFormColumn>
          <div className={styles.line}>
            <XTagLabel background="#f1f1f1">包邮</XTagLabel>
            <XTagLabel
              background="#e8f7f2"
              color="var(--color-success)"
              icon={<Icon of={ShoppingCart} size={13} />}
              maxWidth={90}
            >
              已售一万件以上的好商品
            </XTagLabel>
            <XTagLabel outline color="#fd8c40">
              满减
            </XTagLabel>
          </div>
        </XFormColumn>
        <XFormColumn>
          <XStarWidget title="描述相符" rating={rating} captions={CAPTIONS} onChange={setRating} />
          <XDivider height={20} indent={15} />
          <XTextProgressStep steps={['提交申请', '商家处理', '退款成功']} current={1} />
          <XTextProgressStep steps={['提交申请', '商家处理', '寄回商品', '退款成功']} current={2} />
        </XFormColumn>
        <XFormColumn>
          <Wheels>
            <Wheel
              label="星级"
              values={CAPTIONS.map((_, at) => at + 1)}
              value={rating}
              onTurn={setRating}
              textOf={(rating) => CAPTIONS[rating - 1]!}
            />
          </Wheels>
        </XFormColumn>
        <SwipeRow
          action={
            <button type="button" className={styles.remove} onClick={() => toast('删除')}>
              删除
            </button>
          }
        >
          <div className={styles.card}>向左滑动</div>
        </SwipeRow>
        <SwipeRow action={<span className={styles.remove}>删除</span>} onSwiped={() => toast('删除')}>
          <div className={styles.card}>向左滑动，松手即删除</div>
        </SwipeRow>
        <QrCode text="https://example.com" className={styles.code} />
        <QrCode text="userID:1001" picture="/media/avatar/1001-1.svg" className={styles.code} />
        <XClickablePhoneText>客服电话：13800000001，座机 0571-88888888-123，工号 12345。</XClickablePhoneText>
      </div>
    </PageFrame>
  )
}

export default definePage({ view: ViewsPage })
