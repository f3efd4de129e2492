import type { UserAddress } from '@/api/records/user/UserAddress'

/** Province, city and district of an address, as one text. */
export const regionText = ({ province, city, district }: UserAddress) => province + city + district
