import { observer } from 'mobx-react-lite'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { Pager } from '@/design/pager/Pager'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ServiceButton } from '../views/ServiceButton'
import { OrderList } from './OrderList'
import { ORDER_TABS, OrderListController } from './OrderListController'
import styles from './OrderListPage.module.css'

const OrderListPage = observer(function OrderListPage() {
  const controller = useController(OrderListController)
  const { index, tabs } = controller
  const select = (tab: number) => controller.select(tab)
  return (
    <div className={styles.page}>
      <SearchBar />
      <TabBar labels={ORDER_TABS} index={index} onChange={select} />
      <Pager keeps count={tabs.length} index={index} onChange={select}>
        {(at) => <OrderList tab={tabs[at]!} />}
      </Pager>
    </div>
  )
})

const SearchBar = observer(function SearchBar() {
  const controller = useController(OrderListController)
  return (
    <SearchAppBar
      value={controller.searchText}
      onChange={(text) => controller.search(text)}
      actions={<ServiceButton />}
    />
  )
})

export default definePage<'/order/list'>({
  bind: (args) => lazyPut(OrderListController, () => new OrderListController(args?.type ?? 0)),
  view: OrderListPage,
})
