/*
 * Combines a tab bar in the app bar with a pager, so that tapping a label and swiping a page both
 * set the same tab. A page has its own refreshable list of thirty rows, and the first one also
 * shows the other styles of tabs above its rows.
 */
import { useState } from 'react'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { Pager } from '@/design/pager/Pager'
import { RefreshView } from '@/design/refresh/RefreshView'
import { TabBar } from '@/design/tabs/TabBar'
import { TitleTabs } from '@/design/tabs/TitleTabs'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

/**
 * Gives both the labels and the number of pages, so the bar and the pager stay in step.
 */
const ORDERS = ['全部', '待付款', '待发货', '待收货', '待评价']
const CATEGORIES = ['精选', '手机数码', '生鲜', '美妆护肤', '家用电器', '母婴', '运动户外']

/**
 * A function and not a shared promise, so that each refresh waits its own 800 ms.
 */
const wait = () => new Promise((resolve) => setTimeout(resolve, 800))

function TabsPage() {
  const [tab, setTab] = useState(0)
  // Drives three bars of different lengths: seven categories and twice three titles. The remainder
  // keeps the index within the titles, so category 5 selects title 5 % 3 = 2. A tap on a title
  // sets one of the first three categories.
  const [category, setCategory] = useState(0)
  // The boolean is turned into a string for the key, because React's types don't accept a boolean
  // there.
  return (
    <PageFrame
      padding={0}
      appBar={<AppBar title="标签页" bottom={<TabBar labels={ORDERS} index={tab} onChange={setTab} />} />}
    >
      <Pager keeps count={ORDERS.length} index={tab} onChange={setTab}>
        {(page) => (
          <RefreshView onRefresh={wait}>
            {page === 0 && (
              <>
                <TabBar scrollable labels={CATEGORIES} index={category} onChange={setCategory} />
                {[false, true].map((underlined) => (
                  <TitleTabs
                    key={String(underlined)}
                    underlined={underlined}
                    titles={ORDERS.slice(0, 3)}
                    selectedIndex={category % 3}
                    onTap={setCategory}
                  />
                ))}
              </>
            )}
            {Array.from({ length: 30 }, (_, i) => (
              <div key={i} className={styles.row}>
                {ORDERS[page]} {i + 1}
              </div>
            ))}
          </RefreshView>
        )}
      </Pager>
    </PageFrame>
  )
}

export default definePage({ view: TabsPage })
