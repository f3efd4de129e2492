/** How the agent is to make a picture. The server doesn't take these choices yet: they only show on the screen. */
export interface PictureOptions {
  model: string
  mode: string | null
  ratio: string
  ops: string[]
}

export const NO_PICTURE_OPTIONS: PictureOptions = { model: '模型4.5', mode: null, ratio: '3:2', ops: [] }
