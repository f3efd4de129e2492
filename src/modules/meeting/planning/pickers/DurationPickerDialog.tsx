import { useState } from 'react'
import { Wheel } from '@/design/wheel/Wheel'
import { nav } from '@/platform/navigation'
import { WheelSheet } from './WheelSheet'
import { HOURS, MINUTES } from './wheelValues'

/** The shortest length of a meeting. */
export const LEAST_MINUTES = 30

/** A sheet to choose the length of a meeting, or by how much to extend it. */
export const DurationPickerDialog = {
  /** Takes and answers minutes, at least `LEAST_MINUTES`; undefined if the sheet was closed without a choice. */
  show: (minutes: number, signal?: AbortSignal) =>
    nav.show<number>((close) => <Sheet minutes={Math.max(minutes, LEAST_MINUTES)} onClose={close} />, {
      kind: 'sheet',
      signal,
    }),
}

function Sheet({ minutes, onClose }: { minutes: number; onClose: (minutes?: number) => void }) {
  const [chosen, setChosen] = useState(minutes)
  const hour = Math.min(Math.floor(chosen / 60), 23)
  const minute = Math.floor((chosen % 60) / 5) * 5
  return (
    <WheelSheet
      title="选择会议时长"
      onCancel={() => onClose()}
      onConfirm={() => onClose(Math.max(chosen, LEAST_MINUTES))}
    >
      <Wheel
        label="小时"
        values={HOURS}
        value={hour}
        onTurn={(hour) => setChosen(hour * 60 + minute)}
        textOf={(hour) => `${hour}小时`}
      />
      <Wheel
        label="分钟"
        values={MINUTES}
        value={minute}
        onTurn={(minute) => setChosen(hour * 60 + minute)}
        textOf={(minute) => `${minute}分钟`}
      />
    </WheelSheet>
  )
}
