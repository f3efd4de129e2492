/*
 * Paints three landscapes as SVG text for the photos. Places and sizes are mostly fractions of the
 * width and height, so a scene fits the size it is given. The parts are joined from back to front,
 * sky first, and nearer ones cover the feet of those behind. The scatter of trees, stalks and
 * leaves is computed from their index, without random numbers, so a scene comes out the same on
 * each call.
 */
import type { Pen } from '../../world/mall/pictures/Pen'

/** A hill line from the left edge to the right, filled down to the bottom. Points are [x, y]. */
function hill(width: number, height: number, points: [number, number][]): string {
  // The cast tells the compiler that there is a first point; an empty list would throw here. The
  // first x should be 0 and the last the full width, because the outline closes through the two
  // bottom corners.
  const [[startX, startY], ...rest] = points as [[number, number], ...[number, number][]]
  // The end of the previous curve, moved on by each step of the map, so the points must come in
  // order from left to right.
  let [lastX, lastY] = [startX, startY]
  const curves = rest.map(([x, y]) => {
    const middle = (lastX + x) / 2
    // Both control points lie halfway across, at the height of their own end. The line is
    // therefore level at the points and passes through them without a corner: (0, 100) to (200,
    // 60) gives "C100 100 100 60 200 60".
    const curve = `C${middle} ${lastY} ${middle} ${y} ${x} ${y}`
    ;[lastX, lastY] = [x, y]
    return curve
  })
  return `M${startX} ${startY} ${curves.join(' ')} L${width} ${height} L0 ${height} Z`
}

/** From a summit over ranges in the mist, with a lake and a pagoda. */
export function summit(pen: Pen, width: number, height: number): string {
  const [w, h] = [width, height]
  // The points are fractions here and are multiplied by width and height when the ranges are
  // painted.
  const ranges: [number, string, [number, number][]][] = [
    [
      0.75,
      '#b9cfd6',
      [
        [0, 0.46],
        [0.2, 0.36],
        [0.42, 0.47],
        [0.66, 0.34],
        [0.85, 0.44],
        [1, 0.4],
      ],
    ],
    [
      0.5,
      '#93b6bb',
      [
        [0, 0.52],
        [0.16, 0.47],
        [0.36, 0.55],
        [0.56, 0.46],
        [0.8, 0.54],
        [1, 0.47],
      ],
    ],
  ]
  const trees = Array.from({ length: 26 }, (_, at) => {
    // The remainder keeps trees inside the picture: the last, at 25, comes to 1.0325 + 0.011 =
    // 1.0435 and wraps to 0.0435 of the width.
    const x = ((at * 0.0413 + (at % 3) * 0.011) % 1) * w
    const y = h * (0.86 + 0.05 * Math.sin(at * 1.7))
    // Four sizes in turn, from 0.03 to 0.048 of the width.
    const size = w * (0.03 + (at % 4) * 0.006)
    return pen.path(
      `M${x} ${y - size * 2.6} L${x + size} ${y + size} L${x - size} ${y + size} Z`,
      at % 2 ? '#2f5a52' : '#3a6a5c',
    )
  })
  // The lake covers the feet of the ranges, and the shore covers the lake's near edge. The pagoda
  // follows the shore that it stands on, with its foot slightly below the hill line so that no gap
  // shows.
  return (
    pen.box(0, 0, w, h, 0, pen.down('#7fb4d8', '#fbe6cf')) +
    pen.blur(w * 0.76, h * 0.2, w * 0.3, w * 0.3, '#fff4d6', 0.95) +
    pen.oval(w * 0.76, h * 0.2, w * 0.045, w * 0.045, '#fffdf3') +
    cloud(pen, w * 0.2, h * 0.16, w * 0.13) +
    cloud(pen, w * 0.52, h * 0.1, w * 0.08) +
    ranges
      .map(([, colour, points]) =>
        pen.path(
          hill(
            w,
            h,
            points.map(([x, y]) => [x * w, y * h]),
          ),
          pen.down(colour, pen.tone(0.4, colour)),
        ),
      )
      .join('') +
    pen.path(
      hill(w, h, [
        [0, h * 0.6],
        [w * 0.4, h * 0.58],
        [w, h * 0.6],
      ]),
      pen.down('#a9d3de', '#7fb3c6'),
    ) +
    pen.line(
      `M${w * 0.3} ${h * 0.64} H${w * 0.52} M${w * 0.46} ${h * 0.67} H${w * 0.7}`,
      '#fff',
      w * 0.003,
      'opacity=".6"',
    ) +
    pen.path(
      hill(w, h, [
        [0, h * 0.66],
        [w * 0.18, h * 0.63],
        [w * 0.4, h * 0.74],
        [w * 0.7, h * 0.72],
        [w, h * 0.62],
      ]),
      pen.down('#5d927c', '#3f7464'),
    ) +
    pagoda(pen, w * 0.17, h * 0.635, w * 0.03) +
    pen.path(
      hill(w, h, [
        [0, h * 0.84],
        [w * 0.3, h * 0.78],
        [w * 0.6, h * 0.88],
        [w, h * 0.76],
      ]),
      pen.down('#3f7464', '#23483f'),
    ) +
    trees.join('')
  )
}

/** A path of stone slabs through high bamboo. */
export function bamboo(pen: Pen, width: number, height: number): string {
  const [w, h] = [width, height]
  // `foot` is the y where the stalk ends. It starts at -10, so its rounded top lies outside the
  // picture.
  const stalk = (x: number, thick: number, colour: string, foot: number) => {
    // Counted upwards from the foot in steps of 0.083 of the height. Twelve are enough for the
    // longest stalk; for a foot at 0.62, seven fall inside the picture and the others above it.
    const joints = Array.from({ length: 12 }, (_, at) => foot - (at + 1) * h * 0.083)
    return (
      pen.box(x, -10, thick, foot + 10, thick / 2, pen.round(colour, 0.7)) +
      pen.line(
        joints.map((y) => `M${x + 1} ${y} h${thick - 2}`).join(' '),
        pen.tone(-0.3, colour),
        thick * 0.1,
      )
    )
  }
  // Four leaves fan out from one point. The turns are roughly radians, and 57 makes degrees of
  // them: -0.5 becomes -28.5 and 1.2 becomes 68.4.
  const leaves = (x: number, y: number, size: number, colour: string) =>
    [-0.5, 0.1, 0.7, 1.2]
      .map((turn) =>
        pen.path(
          `M0 0 Q${size * 0.5} ${-size * 0.16} ${size} 0 Q${size * 0.5} ${size * 0.16} 0 0 Z`,
          colour,
          `transform="translate(${x} ${y}) rotate(${turn * 57})"`,
        ),
      )
      .join('')
  const far = Array.from({ length: 16 }, (_, at) =>
    stalk(((at * 0.067 + 0.01) % 1) * w, w * 0.016, '#a9c98b', h * 0.62),
  )
  // The space between 0.2 and 0.74 keeps the path in view.
  const near = [0.01, 0.1, 0.2, 0.74, 0.84, 0.93].map((x, at) =>
    stalk(x * w, w * (0.036 + (at % 3) * 0.008), at % 2 ? '#6f9f4f' : '#5b8c48', h * (0.8 + (at % 3) * 0.05)),
  )
  const slabs = Array.from({ length: 7 }, (_, at) => {
    const near = (at + 1) / 7
    // The power spreads the slabs out towards the viewer: the first two lie about 0.03 of the
    // height apart, the last two about 0.08. The last is at 0.62 + 0.36 = 0.98.
    const y = h * (0.62 + 0.36 * near ** 1.6)
    return pen.oval(
      w * (0.5 + 0.03 * Math.sin(at * 2)),
      y,
      w * 0.06 + w * 0.16 * near,
      h * 0.008 + h * 0.018 * near,
      pen.down('#e2ded0', '#b4b1a0'),
    )
  })
  // The remainder 0.34 and a factor between 0.4 and 1 keep the tufts' starting points in the upper
  // third.
  const canopy = Array.from({ length: 60 }, (_, at) =>
    leaves(
      ((at * 0.137) % 1) * w,
      ((at * 0.071) % 0.34) * h * (0.7 + 0.3 * Math.cos(at)),
      w * (0.06 + (at % 4) * 0.014),
      ['#7fb35c', '#5f9a4c', '#9cc871'][at % 3]!,
    ),
  )
  return (
    pen.box(0, 0, w, h, 0, pen.down('#eaf4cf', '#c9e0a4')) +
    pen.blur(w * 0.5, h * 0.36, w * 0.4, h * 0.34, '#fffbe2', 0.95) +
    far.join('') +
    pen.path(
      `M0 ${h * 0.6} Q${w * 0.5} ${h * 0.56} ${w} ${h * 0.6} V${h} H0 Z`,
      pen.down('#a5bf78', '#5d7f45'),
    ) +
    pen.path(
      `M${w * 0.45} ${h * 0.6} H${w * 0.55} L${w * 0.8} ${h} H${w * 0.2} Z`,
      pen.down('#cfc9a8', '#a79f7c'),
    ) +
    slabs.join('') +
    near.join('') +
    canopy.join('')
  )
}

/** Rows of tea bushes over soft hills. */
export function teaField(pen: Pen, width: number, height: number): string {
  const [w, h] = [width, height]
  const terrace = (top: number, rows: number, colour: string) =>
    Array.from({ length: rows }, (_, at) => {
      // Divides the space from `top` to the bottom edge evenly: with 0.46 and 11 rows, the last
      // row is at about 0.95.
      const y = h * (top + (at * (1 - top)) / rows)
      const sway = h * 0.07
      // Starts and ends 5% outside the picture, which hides the ends of the stroke. T mirrors the
      // control point of Q, so the wave has no kink.
      const line = `M${-w * 0.05} ${y + sway} Q${w * 0.3} ${y - sway * 0.8} ${w * 0.55} ${y + sway * 0.2} T${w * 1.05} ${y}`
      const thick = h * (0.026 + at * 0.006)
      // One line three times: a broad dark one as shadow, the bush shifted up, and a thin light
      // from above. Later rows overlap those behind.
      return (
        pen.line(line, pen.tone(-0.28, colour), thick * 1.5) +
        pen.line(line, colour, thick * 1.15, `transform="translate(0 ${-thick * 0.3})"`) +
        pen.line(
          line,
          pen.tone(0.3, colour),
          thick * 0.35,
          `transform="translate(0 ${-thick * 0.62})" opacity=".75"`,
        )
      )
    }).join('')
  // The plain green hill before the terrace is the ground that shows between the rows.
  return (
    pen.box(0, 0, w, h, 0, pen.down('#8cc6e8', '#eef7e8')) +
    cloud(pen, w * 0.7, h * 0.14, w * 0.1) +
    cloud(pen, w * 0.28, h * 0.1, w * 0.07) +
    pen.path(
      hill(w, h, [
        [0, h * 0.3],
        [w * 0.3, h * 0.2],
        [w * 0.6, h * 0.32],
        [w, h * 0.22],
      ]),
      pen.down('#9fc9b4', '#cfe3c4'),
    ) +
    pen.path(
      hill(w, h, [
        [0, h * 0.4],
        [w * 0.25, h * 0.36],
        [w * 0.6, h * 0.3],
        [w, h * 0.4],
      ]),
      pen.down('#7fb587', '#8fbf78'),
    ) +
    house(pen, w * 0.7, h * 0.335, w * 0.035) +
    pen.path(
      hill(w, h, [
        [0, h * 0.44],
        [w * 0.4, h * 0.4],
        [w, h * 0.46],
      ]),
      '#6f9f4f',
    ) +
    terrace(0.46, 11, '#5f9f4a')
  )
}

/**
 * `size` is half the full width; both puffs stay within the base oval's sides.
 */
function cloud(pen: Pen, x: number, y: number, size: number): string {
  return (
    pen.oval(x, y, size, size * 0.22, '#fff', 'opacity=".8"') +
    pen.oval(x - size * 0.3, y - size * 0.14, size * 0.4, size * 0.2, '#fff', 'opacity=".8"') +
    pen.oval(x + size * 0.25, y - size * 0.2, size * 0.46, size * 0.26, '#fff', 'opacity=".85"')
  )
}

function pagoda(pen: Pen, x: number, foot: number, size: number): string {
  // Storeys rise by 0.86 of the size and narrow by 0.17, so the fourth is 0.49 wide.
  const floors = [0, 1, 2, 3].map((floor) => {
    const width = size * (1 - floor * 0.17)
    const y = foot - floor * size * 0.86
    return (
      pen.box(x - width * 0.4, y - size * 0.8, width * 0.8, size * 0.8, 0, '#a8604a') +
      pen.path(
        `M${x - width} ${y - size * 0.62} Q${x} ${y - size * 1.1} ${x + width} ${y - size * 0.62} L${x + width * 0.7} ${y - size * 0.86} L${x - width * 0.7} ${y - size * 0.86} Z`,
        '#5b4038',
      )
    )
  })
  // The top roof ends at 3 * 0.86 + 0.86 = 3.44 sizes, and the spire starts just inside it at 3.4.
  // Another number of floors needs new values here.
  return floors.join('') + pen.line(`M${x} ${foot - size * 3.4} V${foot - size * 4.2}`, '#5b4038', size * 0.1)
}

/**
 * Wall and door reach 0.1 of the size below `foot`, so the house sinks into the slope instead of
 * floating.
 */
const house = (pen: Pen, x: number, foot: number, size: number) =>
  pen.box(x - size, foot - size * 0.8, size * 2, size * 0.9, 0, '#f7f3e8') +
  pen.path(
    `M${x - size * 1.25} ${foot - size * 0.75} L${x} ${foot - size * 1.5} L${x + size * 1.25} ${foot - size * 0.75} Z`,
    '#5a6470',
  ) +
  pen.box(x - size * 0.2, foot - size * 0.5, size * 0.4, size * 0.6, 0, '#8a6a52')
