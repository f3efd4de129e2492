import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { Skeleton } from '@/x_app_design/state/Skeleton'

/** A product on its way: its pictures, its price, what is told about it. */
export const ProductSkeleton = () => (
  <>
    <Skeleton height={375} radius={0} />
    <ListSkeleton rows={3} picture={60} />
  </>
)
