const known = { password: 'abc123', hasRealName: true }

export const people = [
  { id: '1001', nickName: '小明', phone: '13800000001', gender: 1, ...known },
  { id: '1002', nickName: '小红', phone: '13800000002', gender: 2, ...known },
  { id: '1003', nickName: '小刚', phone: '13800000003', gender: 1, ...known },
  { id: '1004', nickName: '小美', phone: '13800000004', gender: 2, ...known },
]
