import { idNumberOf } from './idNumber'

const person = (id: string, nickName: string, username: string, gender: number, signature: string) => ({
  id,
  nickName,
  username,
  gender,
  signature,
  phone: `1380000000${id.slice(-1)}`,
  password: 'abc123',
  hasRealName: true,
  idNumber: idNumberOf(id),
})

export const people = [
  person('1001', '小明', '王小明', 1, '山在那里，周末去爬'),
  person('1002', '小红', '林小红', 2, '好好吃饭，认真生活'),
  person('1003', '小刚', '赵刚', 1, '球场见'),
  person('1004', '小美', '苏美', 2, ''),
]
