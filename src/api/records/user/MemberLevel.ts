import * as z from 'zod/mini'
import { orNull, whole } from '../atoms'

const text = orNull(z.string())
const integer = orNull(z.int())
const real = orNull(z.number())
const yesNo = orNull(z.boolean())

/** What an applicant must have spent, and what he fills in. */
const ApplyConditionSetting = z.object({
  applyCondition: orNull(z.object({ orderAmount: real, rechargeAmount: real })),
  upgradeFee: real,
  upgradeFeeDistribution: yesNo,
  applyAudit: yesNo,
  applyFormSetting: orNull(
    z.object({ type: text, name: text, value: text, placeholder: text, required: yesNo, sort: integer }),
  ),
})

/** Of people whom the member has brought, at the levels of `levelIds`. */
const SubNumCondition = z.object({ subNum: integer, levelNum: integer, levelIds: text })

const AutoUpgradeConditionSetting = z.object({
  show: yesNo,
  orderAmount: real,
  rechargeAmount: real,
  subOrderAmountCondition: orNull(
    z.object({ condition: text, subOrderAmount: real, levelNum: integer, levelIds: text }),
  ),
  subNumCondition1: orNull(SubNumCondition),
  subNumCondition2: orNull(SubNumCondition),
  subNumCondition3: orNull(SubNumCondition),
  subNumCondition4: orNull(SubNumCondition),
  productCondition: orNull(z.object({ condition: text, productIds: text, buyNum: text })),
})

const MemberLevelPrivilege = z.object({
  rightIcon: text,
  privilegeName: text,
  illustrate: text,
  privilegeType: text,
  allowDel: integer,
  open: integer,
  isRule: text,
  defValue: real,
})

/** A level of membership: what it gives and how one gets there. */
export const MemberLevel = z.object({
  id: text,
  createTime: text,
  updateTime: text,
  levelName: text,
  icon: text,
  discount: real,
  limitNum: integer,
  description: text,
  sort: integer,
  canApply: yesNo,
  applyConditionSetting: orNull(ApplyConditionSetting),
  autoUpgrade: yesNo,
  autoUpgradeConditionSetting: orNull(AutoUpgradeConditionSetting),
  upgradePoint: integer,
  upgradeBalance: real,
  upgradeCommission: real,
  upgradeSuperCommission: real,
  distributionAuth: text,
  memberLevelRights: orNull(z.array(MemberLevelPrivilege)),
  validityDays: integer,
  recommend: yesNo,
  dailyCost: real,
  level: whole,
})
export type MemberLevel = z.infer<typeof MemberLevel>
