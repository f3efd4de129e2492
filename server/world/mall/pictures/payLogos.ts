/*
 * Builds the square logo of a payment channel as an SVG string: it looks up the channel's entry,
 * paints a rounded square in its colour and lays the entry's drawing over it.
 */
import { own } from '../../own'
import { document } from './goods'
import { Pen } from './Pen'

/**
 * The drawings are functions because each needs the pen that `payLogo` makes from the entry's own
 * colour. Their coordinates run from 0 to 40.
 */
const logos: Record<string, { colour: string; drawn(pen: Pen): string }> = {
  BALANCE_PAY: {
    colour: '#a47cf9',
    drawn: (pen) =>
      pen.box(8, 12, 25, 19, 4, '#fff') +
      pen.path('M9 13 L25 8 Q28 7.4 28 10 V13 Z', '#fff', 'opacity=".75"') +
      pen.oval(27, 21.5, 2.6, 2.6, pen.colour),
  },
  WECHAT_APP: {
    colour: '#2aae67',
    drawn: (pen) =>
      pen.oval(16.5, 17, 9.6, 8, '#fff') +
      pen.path('M10 22 L8.4 27 L14 24 Z', '#fff') +
      pen.oval(26, 24.5, 8, 6.6, '#fff', `stroke="${pen.colour}" stroke-width="1.6"`),
  },
  ALIPAY_APP: {
    colour: '#2f7df6',
    drawn: (pen) => pen.text(20, 28.5, 24, '支', '#fff', 'font-weight="700"'),
  },
  YUN_GOU_PAY: {
    colour: '#17a2a2',
    drawn: (pen) => pen.text(20, 28.5, 24, '云', '#fff', 'font-weight="700"'),
  },
  LAKALA_PAY: {
    colour: '#e0643c',
    drawn: (pen) => pen.text(20, 28.5, 24, '湘', '#fff', 'font-weight="700"'),
  },
}

/**
 * Gives undefined for a channel without an entry, so callers must handle that.
 */
export function payLogo(channel: string): string | undefined {
  const logo = own(logos, channel)
  if (!logo) return
  const pen = new Pen(logo.colour)
  return document(40, 40, pen.box(0, 0, 40, 40, 9, logo.colour) + logo.drawn(pen))
}
