/** How the controls lie over one kind of video page. Lengths are units of the design. */
export interface ControlsLook {
  /** The size of the play button in the middle. */
  playSize: number
  hasPlayInBar: boolean
  hasFullScreen: boolean
  barMargin: { left: number; right: number; bottom: number }
  seekMargin: { left: number; right: number; bottom: number }
  seekColor: string
  /** Double taps on the sides and swipes across move in the video. */
  canSeekByGesture: boolean
}

const RED = '#f00'

/** In the viewer, above its bottom edge. */
export const viewerControls: ControlsLook = {
  playSize: 48,
  hasPlayInBar: true,
  hasFullScreen: false,
  barMargin: { left: 0, right: 0, bottom: 100 },
  seekMargin: { left: 24, right: 24, bottom: 100 },
  seekColor: '#fff',
  canSeekByGesture: false,
}

/** On a page of its own. */
export const pageControls: ControlsLook = {
  playSize: 48,
  hasPlayInBar: false,
  hasFullScreen: true,
  barMargin: { left: 16, right: 8, bottom: 0 },
  seekMargin: { left: 0, right: 0, bottom: 0 },
  seekColor: RED,
  canSeekByGesture: false,
}

export const fullScreenControls: ControlsLook = {
  playSize: 56,
  hasPlayInBar: false,
  hasFullScreen: true,
  barMargin: { left: 16, right: 8, bottom: 42 },
  seekMargin: { left: 16, right: 16, bottom: 42 },
  seekColor: RED,
  canSeekByGesture: true,
}
