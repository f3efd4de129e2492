import { observableShallow } from 'mobx'
import type { Way } from '@/platform/gestures/Trail'

interface Star {
  id: number
  from: Way
  to: Way
}

let made = 0

/** The hearts that rise from a double tap; `FloatingStars` draws them. */
export class Stars {
  @observableShallow accessor flying: Star[] = []

  /** Three at a time, each on a way of its own. */
  show(from: Way) {
    for (let heart = 0; heart < 3; heart++) {
      const to = { x: from.x + (Math.random() - 0.5) * 120, y: from.y - (Math.random() * 180 + 150) }
      this.flying.push({ id: ++made, from, to })
    }
  }

  end(star: Star) {
    this.flying = this.flying.filter((other) => other !== star)
  }
}
