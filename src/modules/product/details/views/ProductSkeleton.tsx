import { ListSkeleton } from '@/design/state/ListSkeleton'
import { Skeleton } from '@/design/state/Skeleton'

/** Grey blocks in the places of the pictures, the price and the title while the product loads. */
export const ProductSkeleton = () => (
  <>
    <Skeleton height={375} radius={0} />
    <ListSkeleton rows={3} picture={60} />
  </>
)
