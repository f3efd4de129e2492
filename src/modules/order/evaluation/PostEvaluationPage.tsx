import { Store } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { FormMediaView } from '@/core/views/FormMediaView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { Cards } from '@/design/form/Cards'
import { StarRating } from '@/design/form/StarRating'
import { TextArea } from '@/design/form/TextArea'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Divider } from '@/design/text/Divider'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PostEvaluationController } from './PostEvaluationController'
import styles from './PostEvaluationPage.module.css'

const CAPTIONS = ['糟糕', '较差', '一般', '不错', '超赞']

const PostEvaluationPage = () => {
  const controller = useController(PostEvaluationController)
  return (
    <PageFrame
      title="发表评论"
      padding={[6, 12, 20, 12]}
      footer={
        <GradientButton height={45} onPress={() => controller.publish()}>
          发布
        </GradientButton>
      }
    >
      <Cards>
        <Card gap={15}>
          <Goods />
          <Divider />
          <Stars title="描述相符" of="goodsRate" />
        </Card>
        <Card gap={15}>
          <Comment />
          <FormMediaView of={controller.media} limit={9} caption="照片/视频" />
        </Card>
        <Card gap={15}>
          <h2 className={styles.shop}>
            <Icon of={Store} size={16} />
            店铺评价
          </h2>
          <Stars title="物流服务" of="logisticsRate" />
          <Stars title="服务态度" of="serviceRate" />
        </Card>
      </Cards>
    </PageFrame>
  )
}

const Goods = () =>
  useController(PostEvaluationController).order.itemList.map(({ id, image, name, specs, quantity }) => (
    <div key={id} className={styles.line}>
      <NetworkPicture src={image} ring className={styles.picture} />
      <div>
        <p>{name}</p>
        <p>{`${specs}*${quantity}`}</p>
      </div>
    </div>
  ))

const Stars = observer(function Stars(props: {
  title: string
  of: 'goodsRate' | 'logisticsRate' | 'serviceRate'
}) {
  const controller = useController(PostEvaluationController)
  return (
    <StarRating
      title={props.title}
      rating={controller[props.of]}
      captions={CAPTIONS}
      onChange={(rating) => {
        controller[props.of] = rating
      }}
    />
  )
})

const Comment = observer(function Comment() {
  const controller = useController(PostEvaluationController)
  return (
    <TextArea
      rows={5}
      value={controller.comment}
      placeholder="这个商品有什么优缺点？说说你的使用体验吧"
      onChange={(text) => {
        controller.comment = text
      }}
    />
  )
})

export default definePage<'/evaluation'>({
  bind: ({ model }) => lazyPut(PostEvaluationController, () => new PostEvaluationController(model)),
  view: PostEvaluationPage,
})
