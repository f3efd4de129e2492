import { Copy, QrCode } from 'lucide-react'
import type { NewMeeting } from '@/api/records/meeting/NewMeeting'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import { durationText } from '../../lengthTexts'
import { stateOf } from './stateOf'
import styles from './TimeCard.module.css'

/** The time, the state and the number of a meeting. */
export const TimeCard = ({ meeting, onCopy }: { meeting: NewMeeting; onCopy: () => void }) => (
  <Card gap={16}>
    <div className={styles.times}>
      <Moment of={meeting.startTime} />
      <hr />
      <div className={styles.middle}>
        <b className={styles.status}>{stateOf(meeting).text}</b>
        <span>{durationText(meeting.duration)}</span>
        中国标准时间-北京
      </div>
      <hr />
      <Moment of={meeting.endTime} />
    </div>
    <div className={styles.number}>
      <span>会议号</span>
      <b className={styles.room} data-selectable>
        {meeting.roomId}
      </b>
      <button type="button" aria-label="复制会议号" onClick={onCopy}>
        <Icon of={Copy} size={16} />
      </button>
      <i />
      <button type="button" aria-label="会议二维码" onClick={showQrCode}>
        <Icon of={QrCode} size={16} />
      </button>
    </div>
  </Card>
)

const Moment = ({ of: moment }: { of: number }) => (
  <time>
    <b className={styles.hour}>{formatTime(moment, 'HH:mm')}</b>
    {formatTime(moment, 'yyyy年MM月dd日')}
  </time>
)

const showQrCode = () =>
  nav.show((close) => (
    <div className={styles.code}>
      <h2>会议二维码</h2>
      <Icon of={QrCode} size={150} weight={1} />
      <p>二维码功能待实现</p>
      <button type="button" onClick={() => close()}>
        关闭
      </button>
    </div>
  ))
