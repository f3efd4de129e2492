/** How a picture is to be made. Nobody is told yet: the choices stay on the screen. */
export interface PictureOptions {
  model: string
  mode: string | null
  ratio: string
  ops: string[]
}

export const NO_PICTURE_OPTIONS: PictureOptions = { model: '模型4.5', mode: null, ratio: '3:2', ops: [] }
