/** How a viewer's pages lie and how it is dragged away. Lengths are pixels of the screen. */
export interface ViewerLook {
  gap: number
  /** The soft limits hold while fingers are on the picture, the others once they let go. */
  zoom: { min: number; max: number; softMin: number; softMax: number }
  drag: 'both' | 'vertical'
  returnMs: number
  hasCloseButton: boolean
  /** The opacity of the black behind a dragged page. */
  backdrop: (x: number, y: number, width: number, height: number) => number
}

export const browserLook: ViewerLook = {
  gap: 8,
  zoom: { min: 0.9, max: 3, softMin: 0.7, softMax: 3.5 },
  drag: 'both',
  returnMs: 300,
  hasCloseButton: true,
  backdrop: (_, y, __, height) => Math.max(0, 1 - Math.abs(y) / (height / 2)),
}

export const previewLook: ViewerLook = {
  gap: 50,
  zoom: { min: 0.8, max: 5, softMin: 0.64, softMax: 6 },
  drag: 'vertical',
  returnMs: 500,
  hasCloseButton: false,
  backdrop: (x, y, width, height) => Math.max(0, 1 - Math.hypot(x, y) / (Math.hypot(width, height) / 2)),
}
