/*
 * Gathers the form controls and small views on one page, with a search bar on top and a button at
 * the bottom. Four pieces of state feed the controls, and several controls share one of them, so
 * changing one shows at once how the others follow. The remaining views get fixed values, chosen
 * to show their variants side by side.
 */
import { ChevronDown, MapPin } from 'lucide-react'
import { useState } from 'react'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { BottomButton } from '@/design/button/BottomButton'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { ProgressSteps } from '@/design/form/ProgressSteps'
import { Radio } from '@/design/form/Radio'
import { StarRating } from '@/design/form/StarRating'
import { Switch } from '@/design/form/Switch'
import { TextArea } from '@/design/form/TextArea'
import { TextField } from '@/design/form/TextField'
import { Icon } from '@/design/icon/Icon'
import { toast } from '@/design/overlay/feedback'
import { PageFrame } from '@/design/page/PageFrame'
import { QrCode } from '@/design/QrCode'
import { SwipeRow } from '@/design/swipe/SwipeRow'
import { TagLabel } from '@/design/tag/TagLabel'
import { Divider } from '@/design/text/Divider'
import { PhoneLink } from '@/design/text/PhoneLink'
import { Wheel } from '@/design/wheel/Wheel'
import { Wheels } from '@/design/wheel/Wheels'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

/**
 * Ordered from worst to best: the caption of a rating is at rating - 1, so 3 stars read 一般. The
 * wheel derives its values 1 to 5 from the length of this list.
 */
const CAPTIONS = ['非常差', '差', '一般', '好', '非常好']

function ViewsPage() {
  // Shared by the TextField and the TextArea, so typing in one fills the other. The limit of
  // fifteen characters is passed to the TextField alone.
  const [text, setText] = useState('')
  // Shared by the switch and the first two radios. One radio shows on and the other its opposite,
  // so exactly one of the two is selected; pressing either flips the value.
  const [on, setOn] = useState(true)
  // Shared by the stars and the wheel. It must stay within 1 to 5, as the wheel's textOf looks up
  // a caption without a check.
  const [rating, setRating] = useState(3)
  // Belongs to the search bar only. The text that onSearch receives is its own parameter and hides
  // the state of the same name.
  const [keyword, setKeyword] = useState('')
  // Variants stand next to each other on purpose. The second gradient button has no press handler,
  // which is how it shows the unavailable look. The badges count 5, 99 and 100 to show the step
  // from two digits to three, and then a muted 5. The first swipe row reveals a button that must
  // be tapped, while the second reveals a plain label and acts through onSwiped. The phone line
  // mixes a mobile number, a landline with an extension and a short staff number, to show which
  // parts become links.
  return (
    <PageFrame
      appBar={
        <SearchAppBar
          hint="搜索商品"
          showSearch
          value={keyword}
          onChange={setKeyword}
          onSearch={(text) => toast(`搜索：${text}`)}
        />
      }
      footer={<BottomButton onPress={() => toast('确定')}>确定</BottomButton>}
    >
      <div className={styles.list}>
        <div className={styles.line}>
          <GradientButton onPress={() => toast('登录')}>登录</GradientButton>
          <GradientButton width={100}>不可用</GradientButton>
        </div>
        <Card>
          <FormRow title="昵称" value="小明" arrow onPress={() => toast('昵称')} />
          <Divider height={30} />
          <FormRow title="消息免打扰" trailing={<Switch label="消息免打扰" on={on} onChange={setOn} />} />
          <Divider height={30} />
          <FormRow
            leading={<Icon of={MapPin} size={18} />}
            value="没有标题的一行，值很长很长很长很长很长很长很长"
            arrow
          />
        </Card>
        <TextField
          leading="+86"
          placeholder="最多十五个字符"
          maxCharacters={15}
          value={text}
          onChange={setText}
        />
        <Card>
          <TextArea rows={3} placeholder="几行文字" value={text} onChange={setText} />
        </Card>
        <Card>
          <div className={styles.line}>
            <Radio selected={on} onPress={() => setOn(!on)} label="选择" />
            <Radio selected={!on} onPress={() => setOn(!on)} label="不选" />
            <Radio selected={false} enabled={false} />
            <UnreadCountView count={5} />
            <UnreadCountView count={99} />
            <UnreadCountView count={100} />
            <UnreadCountView count={5} muted />
          </div>
        </Card>
        <Card>
          <div className={styles.line}>
            <TagLabel background="#f1f1f1">包邮</TagLabel>
            <TagLabel
              background="#e8f7f2"
              color="var(--color-success)"
              endIcon={<Icon of={ChevronDown} size={12} />}
              maxWidth={90}
            >
              已售一万件以上的好商品
            </TagLabel>
            <TagLabel outline color="#fd8c40">
              满减
            </TagLabel>
          </div>
        </Card>
        <Card>
          <StarRating title="描述相符" rating={rating} captions={CAPTIONS} onChange={setRating} />
          <Divider height={20} indent={15} />
          <ProgressSteps steps={['提交申请', '商家处理', '退款成功']} current={1} />
          <ProgressSteps steps={['提交申请', '商家处理', '寄回商品', '退款成功']} current={2} />
        </Card>
        <Card>
          <Wheels>
            <Wheel
              label="星级"
              values={CAPTIONS.map((_, at) => at + 1)}
              value={rating}
              onTurn={setRating}
              textOf={(rating) => CAPTIONS[rating - 1]!}
            />
          </Wheels>
        </Card>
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
        <PhoneLink>客服电话：13800000001，座机 0571-88888888-123，工号 12345。</PhoneLink>
      </div>
    </PageFrame>
  )
}

export default definePage({ view: ViewsPage })
