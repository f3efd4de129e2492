import { ListSkeleton } from '@/design/state/ListSkeleton'
import { Skeleton } from '@/design/state/Skeleton'

/** A product on its way: its pictures, its price, what is told about it. */
export const ProductSkeleton = () => (
  <>
    <Skeleton height={375} radius={0} />
    <ListSkeleton rows={3} picture={60} />
  </>
)
