import { useEffect, useState } from 'react'
import { videoThumbnail } from '@/platform/compress'
import { localFiles } from '@/platform/files'

/** The small picture of a photo or video of this device. The viewer opens out of it. */
export function MediaThumbnail({ file }: { file: File }) {
  const isVideo = file.type.startsWith('video/')
  const [cover, setCover] = useState(isVideo ? undefined : file)
  useEffect(() => {
    if (isVideo) videoThumbnail(file).then(setCover)
  }, [file, isVideo])
  return (
    cover && (
      <img src={localFiles.pathOf(cover)} alt="" decoding="async" data-hero={localFiles.pathOf(file)} />
    )
  )
}
