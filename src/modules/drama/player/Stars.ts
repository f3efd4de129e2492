import { observableShallow } from 'mobx'
import type { Way } from '@/platform/gestures/Trail'

interface Star {
  id: number
  from: Way
  to: Way
}

let made = 0

/** The hearts that rise after a double tap. `FloatingStars` draws them. */
export class Stars {
  @observableShallow accessor flying: Star[] = []

  /** Adds three hearts, each with its own path. */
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
