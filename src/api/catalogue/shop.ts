import * as z from 'zod/mini'
import { get, of, post } from '../endpoint'
import { id, listOf, needed, numeric, orEmpty, text } from '../records/atoms'
import { HomeContent } from '../records/home/HomeContent'
import { VenueDetails } from '../records/home/VenueDetails'
import {
  AfterSalesCase,
  type CaseApplication,
  CaseReason,
  NegotiationHistory,
} from '../records/order/AfterSalesCase'
import { Delivery, type DeliveryChange } from '../records/order/Delivery'
import { ListedOrder } from '../records/order/ListedOrder'
import { OrderDetail } from '../records/order/OrderDetail'
import type { OrderQuery } from '../records/order/OrderQuery'
import { ParcelTrack } from '../records/order/ParcelTrack'
import { PaymentChannel, PaymentData, PaymentState } from '../records/order/Payment'
import { PricedOrder } from '../records/order/PricedOrder'
import { pagerOf } from '../records/PageOf'
import type { KeptLine } from '../records/shop/KeptCart'
import { ListedProduct } from '../records/shop/ListedProduct'
import { PricedCart } from '../records/shop/PricedCart'
import { ProductCategory } from '../records/shop/ProductCategory'
import { ProductChoice } from '../records/shop/ProductChoice'
import { ProductDetails } from '../records/shop/ProductDetails'
import { SalesRanking } from '../records/shop/SalesRanking'
import { OwnedCoupons } from '../records/user/OwnedCoupons'

const isTrue = (data: unknown) => data === true

// Home, categories and products

export const mallHomePageInfo = get('/app/mall/home/page/info', {
  open: true,
  query: of<{ id: string }>(),
  data: orEmpty(HomeContent),
})
export const mallProductHomepageTopCategory = get('/app/mall/product/homepage/top/category', {
  open: true,
  query: of<{ showJingXuan: boolean }>(),
  data: listOf(ProductCategory),
})
export const mallProductHomepageSubCategory = get('/app/mall/product/homepage/sub/category', {
  open: true,
  query: of<{ id: string }>(),
  data: listOf(ProductCategory),
})
/** One page of products. After the last page the list is empty. */
export const mallProductPage = get('/app/mall/product/page', {
  open: true,
  query: of<ProductQuery>(),
  data: pagerOf(ListedProduct),
})
export const mallProductRecommend = get('/app/mall/product/recommend', {
  open: true,
  loading: true,
  data: listOf(ListedProduct),
})
export const mallProductDetails = get('/app/mall/product/details', {
  open: true,
  loading: true,
  query: of<{ id: string }>(),
  data: ProductDetails,
})
export const mallProductGetSku = get('/app/mall/product/getSku', {
  open: true,
  loading: true,
  query: of<{ id: string }>(),
  data: ProductChoice,
})
export const mallExhibitionParkDetails = get('/app/mall/exhibition/park/details', {
  open: true,
  query: of<{ exhibitionId: string }>(),
  data: VenueDetails,
})
export const mallCategorySalesRanking = get('/app/mall/category/salesRanking', {
  open: true,
  query: of<{ categoryId: string }>(),
  data: orEmpty(SalesRanking),
})
/** `type`: 0 unused, 1 used, 2 expired. */
export const mallCouponAvailableList = get('/app/mall/coupon/available/list', {
  query: of<{ type: number }>(),
  data: orEmpty(OwnedCoupons),
})

interface ProductQuery {
  page: number
  size: number
  nameLike?: string
  sortType?: string | number
  category1LevelId?: string | null
  category2LevelId?: string | null
  productGroupId?: string | null
  exhibitionParkId?: string
  exhibitionParkType?: 50
}

// Cart and order pricing

export const mallOrderInitCart = post('/app/mall/order/initCart', {
  body: of<readonly KeptLine[]>(),
  data: orEmpty(PricedCart),
})
export const mallOrderInitOrder = post('/app/mall/order/initOrder', {
  loading: true,
  body: of<OrderQuery>(),
  data: PricedOrder,
})
export const mallInfoLogisticsCompanyEnums = get('/app/mall/info/logisticsCompanyEnums', {
  loading: true,
  data: listOf(CaseReason),
})

// Orders

export const orderInfoPage = get('/app/order/info/page', {
  query: of<{ page: number; size: number; orderStatus?: string | number; name?: string }>(),
  data: pagerOf(ListedOrder),
})
export const orderInfoDetails = get('/app/order/info/details', {
  query: of<{ id: string }>(),
  data: OrderDetail,
})
/** Answers the trade number to pay with. */
export const orderInfoCreate = post('/app/order/info/create', {
  body: of<{ orderNoList: string[]; rePay: boolean }>(),
  data: needed,
})
/** `data`: 0 not ready yet, 1 ready, 2 failed for the reason in `message`, -1 sold out. */
export const orderInfoCreateResult = get('/app/order/info/createResult', {
  cache: false,
  query: of<{ tradeNo: string }>(),
  answer: z.object({ data: numeric, message: text }),
})
export const orderInfoCancel = get('/app/order/info/cancel', {
  confirms: isTrue,
  cache: false,
  query: of<{ id: string }>(),
})
export const orderInfoDelete = get('/app/order/info/delete', {
  confirms: isTrue,
  cache: false,
  query: of<{ id: string }>(),
})
export const orderInfoReceipt = get('/app/order/info/receipt', {
  confirms: isTrue,
  cache: false,
  query: of<{ id: string }>(),
})
export const orderInfoPromptDelivery = get('/app/order/info/promptDelivery', {
  confirms: isTrue,
  cache: false,
  query: of<{ id: string }>(),
})
export const orderInfoEvaluate = post('/app/order/info/evaluate', { body: of<OrderEvaluation>() })
export const orderInfoDeliveryAddress = get('/app/order/info/deliveryAddress', {
  query: of<{ orderId: string }>(),
  data: orEmpty(Delivery),
})
export const orderInfoUpdateDeliveryAddress = post('/app/order/info/updateDeliveryAddress', {
  loading: true,
  body: of<DeliveryChange>(),
})
export const orderInfoWaybillTrack = get('/app/order/info/waybillTrack', {
  query: of<{ orderId: string }>(),
  data: orEmpty(ParcelTrack),
})

interface OrderEvaluation {
  orderId: string
  /** `picture`: addresses joined by ",". */
  productEvaluateList: { rate: number; productSkuId: string; comment: string; picture: string }[]
  shopRate: number
}

// After-sales

/** Answers the id of the new case. */
export const afsInfoApply = post('/app/afs/info/apply', {
  loading: true,
  body: of<CaseApplication>(),
  data: id,
})
export const afsInfoReturn = post('/app/afs/info/return', {
  loading: true,
  body: of<{ afsId: string; logisticsCompany: string; logisticsCode: string; mobile: string }>(),
})
export const afsInfoCancel = get('/app/afs/info/cancel', {
  confirms: isTrue,
  loading: true,
  cache: false,
  query: of<{ afsId: string }>(),
})
/** Refunds an order that hasn't been sent yet. The money is on its way with any answer that doesn't deny it. */
export const afsInfoQuick = get('/app/afs/info/quick', {
  confirms: (data) => data !== false,
  cache: false,
  query: of<{ orderId: string }>(),
})
export const afsInfoDetails = get('/app/afs/info/details', {
  loading: true,
  query: of<{ afsId: string }>(),
  data: AfterSalesCase,
})
export const afsInfoSearch = get('/app/afs/info/search', {
  loading: true,
  query: of<{ page: number; size: number }>(),
  data: pagerOf(AfterSalesCase),
})
export const afsInfoReasonList = get('/app/afs/info/reasonList', {
  open: true,
  loading: true,
  data: listOf(CaseReason),
})
export const afsInfoNegotiateHistory = get('/app/afs/info/negotiateHistory', {
  query: of<{ orderId: string }>(),
  data: listOf(NegotiationHistory),
})

// Payment

export const paymentInfoChannels = get('/app/payment/info/channels', {
  open: true,
  data: listOf(PaymentChannel),
})
export const paymentInfoUnifiedPay = get('/app/payment/info/unifiedPay', {
  cache: false,
  query: of<{ channel: string; payType: string; tradeNo: string }>(),
  data: PaymentData,
})
export const paymentInfoQuery = get('/app/payment/info/query', {
  cache: false,
  query: of<{ tradeNo: string }>(),
  data: PaymentState,
})
