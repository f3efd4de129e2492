type Rgb = [number, number, number]

const rgb = (colour: string): Rgb =>
  [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)) as Rgb

export function mix(from: string, to: string, share: number): string {
  const other = rgb(to)
  const mixed = rgb(from).map((value, index) => Math.round(value + (other[index]! - value) * share))
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`
}

/** Lights are warm and shadows cool: that is what makes flat shapes look like things. */
const LIGHT = '#fffaf0'
const SHADOW = '#2a2245'

type Stop = [at: number, colour: string, opacity?: number]

/**
 * Draws in SVG with soft light and no filters, which phones are slow at. Things stand in a square of 400 on a
 * floor at 340.
 */
export class Pen {
  private readonly defs = new Map<string, string>()

  /** Pens that draw into one document need names of their own for what they define. */
  constructor(
    readonly colour: string,
    private readonly name = '',
  ) {}

  get definitions(): string {
    return `<defs>${[...this.defs].map(([body, id]) => body.replace('ID', id)).join('')}</defs>`
  }

  /** From -1, all shadow, to 1, all light. */
  tone(amount: number, colour = this.colour): string {
    return amount > 0 ? mix(colour, LIGHT, amount) : mix(colour, SHADOW, -amount)
  }

  /** The colour for text that is printed on the drawn thing. */
  get ink(): string {
    const [red, green, blue] = rgb(this.colour)
    return red * 0.3 + green * 0.59 + blue * 0.11 < 140 ? this.tone(0.75) : this.tone(-0.5)
  }

  down(top: string, bottom: string): string {
    return this.gradient('x2="0" y2="1"', [
      [0, top],
      [1, bottom],
    ])
  }

  aslant(from: string, to: string): string {
    return this.gradient('x2="1" y2="1"', [
      [0, from],
      [1, to],
    ])
  }

  /** A thing that is round from left to right, such as a bottle. */
  round(colour = this.colour, depth = 1): string {
    return this.gradient('', [
      [0, this.tone(-0.22 * depth, colour)],
      [0.1, this.tone(-0.06 * depth, colour)],
      [0.28, this.tone(0.42 * depth, colour)],
      [0.5, colour],
      [0.88, this.tone(-0.24 * depth, colour)],
      [1, this.tone(-0.12 * depth, colour)],
    ])
  }

  ball(colour = this.colour): string {
    return this.add(
      `<radialGradient id="ID" cx=".35" cy=".28" r=".8">${stops([
        [0, this.tone(0.5, colour)],
        [0.45, colour],
        [1, this.tone(-0.3, colour)],
      ])}</radialGradient>`,
    )
  }

  path(d: string, fill = this.colour, more = ''): string {
    return `<path d="${d}" fill="${fill}" ${more}/>`
  }

  line(d: string, colour: string, width = 2, more = ''): string {
    return `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
  }

  box(x: number, y: number, width: number, height: number, radius: number, fill: string, more = ''): string {
    return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`
  }

  oval(x: number, y: number, rx: number, ry: number, fill: string, more = ''): string {
    return `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`
  }

  /** A patch of light or shadow without an edge. */
  blur(x: number, y: number, rx: number, ry: number, colour = SHADOW, opacity = 0.3): string {
    const fill = this.add(
      `<radialGradient id="ID">${stops([
        [0, colour, opacity],
        [0.5, colour, opacity * 0.5],
        [1, colour, 0],
      ])}</radialGradient>`,
    )
    return this.oval(x, y, rx, ry, fill)
  }

  /** Draws `inside` only where the shape is. */
  clip(d: string, inside: string): string {
    return `<g clip-path="${this.add(`<clipPath id="ID"><path d="${d}"/></clipPath>`)}">${inside}</g>`
  }

  /** Cloth: lit from the upper left, with its folds. */
  cloth(d: string, folds: string[] = [], colour = this.colour, pattern = ''): string {
    return (
      this.path(d, this.aslant(this.tone(0.16, colour), this.tone(-0.1, colour))) +
      this.clip(
        d,
        pattern +
          this.blur(140, 130, 150, 130, LIGHT, 0.3) +
          this.blur(310, 320, 160, 140, SHADOW, 0.22) +
          folds
            .map(
              (fold) =>
                this.line(fold, this.tone(-0.3, colour), 9, 'opacity=".13"') +
                this.line(fold, this.tone(-0.35, colour), 3, 'opacity=".2"') +
                this.line(fold, LIGHT, 4, 'opacity=".22" transform="translate(-6 -2)"'),
            )
            .join(''),
      )
    )
  }

  /** What hangs on the wall throws its shadow there. */
  onWall(d: string): string {
    return [6, 11, 16]
      .map((by) => this.path(d, SHADOW, `opacity=".05" transform="translate(${by} ${by + 4})"`))
      .join('')
  }

  onFloor(x: number, width: number, y = 340): string {
    return (
      this.blur(x + 14, y + 2, width * 0.72, 22, SHADOW, 0.26) +
      this.blur(x, y, width * 0.54, 9, SHADOW, 0.42)
    )
  }

  /** A streak of light on something smooth. */
  gleam(d: string, opacity = 0.5): string {
    return this.path(d, '#fff', `opacity="${opacity}"`)
  }

  text(x: number, y: number, size: number, text: string, colour: string, more = ''): string {
    const family = "'PingFang SC','Noto Sans CJK SC','Noto Sans SC',sans-serif"
    return `<text x="${x}" y="${y}" font-size="${size}" fill="${colour}" text-anchor="middle" font-family="${family}" ${more}>${escaped(text)}</text>`
  }

  private gradient(direction: string, all: Stop[]): string {
    return this.add(
      `<linearGradient id="ID" x1="0" y1="0" ${direction || 'x2="1" y2="0"'}>${stops(all)}</linearGradient>`,
    )
  }

  private add(body: string): string {
    const id = this.defs.get(body) ?? `d${this.name}${this.defs.size}`
    this.defs.set(body, id)
    return `url(#${id})`
  }
}

const stops = (all: Stop[]) =>
  all
    .map(
      ([at, colour, opacity = 1]) =>
        `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('')

export const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;')
