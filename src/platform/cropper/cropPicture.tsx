import { lazy, Suspense } from 'react'
import { nav } from '../navigation'

export interface CropOptions {
  title?: string
  /** The width of the cut-out divided by its height. */
  ratio?: number
  type?: 'image/jpeg' | 'image/png'
  /** The longer side of the result has at most so many pixels. */
  maxSide?: number
}

const CropView = lazy(() => import('./CropView'))

/** Lets the user choose a part of a picture. Answers undefined if they leave without choosing. */
export function cropPicture(file: File, options: CropOptions = {}): Promise<File | undefined> {
  return nav.show<File>(
    (close) => (
      <Suspense>
        <CropView file={file} options={options} close={close} />
      </Suspense>
    ),
    { kind: 'cover' },
  )
}
