import { observer } from 'mobx-react-lite'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { Pager } from '@/design/pager/Pager'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ServiceButton } from '../views/ServiceButton'
import { OrderList } from './OrderList'
import { ORDER_TABS, OrderListMainController } from './OrderListMainController'
import styles from './OrderListMainPage.module.css'

const OrderListMainPage = observer(function OrderListMainPage() {
  const controller = useController(OrderListMainController)
  const { index, services } = controller
  const select = (tab: number) => controller.select(tab)
  return (
    <div className={styles.page}>
      <SearchBar />
      <TabBar labels={ORDER_TABS} index={index} onChange={select} />
      <Pager keeps count={services.length} index={index} onChange={select}>
        {(tab) => <OrderList service={services[tab]!} />}
      </Pager>
    </div>
  )
})

const SearchBar = observer(function SearchBar() {
  const controller = useController(OrderListMainController)
  return (
    <SearchAppBar
      value={controller.searchText}
      onChange={(text) => controller.search(text)}
      actions={<ServiceButton />}
    />
  )
})

export default definePage<'/order/list'>({
  bind: (args) => lazyPut(OrderListMainController, () => new OrderListMainController(args?.type ?? 0)),
  view: OrderListMainPage,
})
