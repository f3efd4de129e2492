interface Box {
  left: number
  top: number
  width: number
  height: number
}

export interface Flight {
  /** For the frame, which has the size of `to`. */
  frame: Keyframe[]
  /** For the picture that fills it. */
  picture: Keyframe[]
}

const STEPS = 16

/**
 * A picture's way from a small view, which may cut its edges off, to its full size. The frame is stretched and the
 * picture in it unstretched, so that only transforms change. With `standing`, the way ends there instead of at the
 * frame's own place.
 */
export function flight(small: Box, frame: Box, standing: Box = frame): Flight {
  const steps = Array.from({ length: STEPS + 1 }, (_, step) => {
    const part = step / STEPS
    const between = (key: keyof Box) => small[key] + (standing[key] - small[key]) * part
    const [width, height] = [between('width') / frame.width, between('height') / frame.height]
    const x = between('left') + between('width') / 2 - (frame.left + frame.width / 2)
    const y = between('top') + between('height') / 2 - (frame.top + frame.height / 2)
    const cover = Math.max(width, height)
    return {
      frame: { transform: `translate(${x}px, ${y}px) scale(${width}, ${height})` },
      picture: { transform: `scale(${cover / width}, ${cover / height})` },
    }
  })
  return { frame: steps.map((step) => step.frame), picture: steps.map((step) => step.picture) }
}
