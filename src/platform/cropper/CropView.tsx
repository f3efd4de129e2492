import { useRef, useState } from 'react'
import Cropper from 'react-easy-crop'
import { localFiles } from '../files'
import styles from './CropView.module.css'
import type { CropOptions } from './cropPicture'
import { type CutOut, cutOut } from './cutOut'

interface Props {
  file: File
  options: CropOptions
  close: (result?: File) => void
}

export default function CropView({ file, options, close }: Props) {
  const { title = '', ratio = 1, type = 'image/jpeg', maxSide = 2048 } = options
  const [place, setPlace] = useState({ x: 0, y: 0 })
  const [zoom, setZoom] = useState(1)
  const [state, setState] = useState<'choosing' | 'cutting' | 'unreadable'>('choosing')
  const area = useRef<CutOut>(null)

  const finish = async () => {
    if (!area.current || state !== 'choosing') return
    setState('cutting')
    try {
      close(await cutOut(file, area.current, type, maxSide))
    } catch (error) {
      console.warn('Cutting a picture:', error)
      setState('unreadable')
    }
  }

  return (
    <div className={styles.cropper}>
      <header>
        <button type="button" onClick={() => close()}>
          取消
        </button>
        <h1>{title}</h1>
        <button type="button" disabled={state !== 'choosing'} onClick={finish}>
          完成
        </button>
      </header>
      <div className={styles.table}>
        {state === 'unreadable' ? (
          <p>无法读取这张图片</p>
        ) : (
          <Cropper
            image={localFiles.pathOf(file)}
            aspect={ratio}
            crop={place}
            zoom={zoom}
            maxZoom={5}
            onCropChange={setPlace}
            onZoomChange={setZoom}
            onCropComplete={(_, pixels) => {
              area.current = pixels
            }}
            mediaProps={{ onError: () => setState('unreadable') }}
          />
        )}
      </div>
    </div>
  )
}
