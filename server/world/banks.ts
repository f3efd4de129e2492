const bank = (code: string, name: string, cardType = 1) => ({
  code,
  name,
  cardType,
  icon: `/media/bank/${code}.svg`,
})

/** What can be bound as a bank card. `cardType` 1 debit card, 2 Alipay, 3 WeChat. */
export const banks = [
  bank('ICBC', '中国工商银行'),
  bank('ABC', '中国农业银行'),
  bank('BOC', '中国银行'),
  bank('CCB', '中国建设银行'),
  bank('COMM', '交通银行'),
  bank('PSBC', '中国邮政储蓄银行'),
  bank('CMB', '招商银行'),
  bank('SPDB', '浦发银行'),
  bank('CITIC', '中信银行'),
  bank('ALIPAY', '支付宝', 2),
  bank('WECHAT', '微信', 3),
]
