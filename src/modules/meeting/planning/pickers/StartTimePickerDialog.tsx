import { useState } from 'react'
import { Wheel } from '@/design/wheel/Wheel'
import { nav } from '@/platform/navigation'
import { serverTime } from '@/platform/time/serverTime'
import { StartTimes } from './StartTimes'
import { WheelSheet } from './WheelSheet'

/** A sheet to choose the beginning of a meeting, within the next seven days. */
export const StartTimePickerDialog = {
  /** Takes and answers a time in ms since 1970; undefined if the sheet was closed without a choice. */
  show: (startTime: number) =>
    nav.show<number>((close) => <Sheet startTime={startTime} onClose={close} />, { kind: 'sheet' }),
}

function Sheet({ startTime, onClose }: { startTime: number; onClose: (startTime?: number) => void }) {
  const [times] = useState(() => new StartTimes(serverTime.now))
  // The wheels show the next half hour first. If the user turns none of them, the meeting keeps its former time.
  const [chosen, setChosen] = useState<number>()
  const { day, hour, minute } = times.partsOf(chosen ?? times.nextHalfHour)
  const choose = (part: object) => setChosen(times.nearest({ day, hour, minute, ...part }))
  return (
    <WheelSheet title="开始时间" onCancel={() => onClose()} onConfirm={() => onClose(chosen ?? startTime)}>
      <Wheel
        label="日期"
        values={times.days}
        value={day}
        onTurn={(day) => choose({ day })}
        textOf={(day) => times.dayText(day)}
      />
      <Wheel
        label="小时"
        values={times.hoursOf(day)}
        value={hour}
        onTurn={(hour) => choose({ hour })}
        textOf={twoDigits}
      />
      <Wheel
        label="分钟"
        values={times.minutesOf(day, hour)}
        value={minute}
        onTurn={(minute) => choose({ minute })}
        textOf={twoDigits}
      />
    </WheelSheet>
  )
}

const twoDigits = (value: number) => String(value).padStart(2, '0')
