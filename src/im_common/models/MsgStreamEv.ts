/** News about one message, by its `clientMsgID`. */
export interface MsgStreamEv<Value> {
  msgId: string
  value: Value
}
