import { lazy, Suspense } from 'react'
import { nav } from '../navigation'

export interface CropOptions {
  title?: string
  /** Width to height. */
  ratio?: number
  type?: 'image/jpeg' | 'image/png' | 'image/webp'
  /** Of the bar with the title and the buttons. */
  barColor?: string
  /** The longer side of the result has at most so many pixels. */
  maxSide?: number
}

const CropView = lazy(() => import('./CropView'))

/** Lets the person choose a part of a picture. Undefined when it was left. */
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
