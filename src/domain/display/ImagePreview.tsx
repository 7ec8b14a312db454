import { ImageSheet } from '@/ui/files/ImageSheet'
import { useFileView } from '@/ui/files/useFileViewUrl'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { Callout } from '@/ui/primitives/notices/Callout'

interface ImagePreviewProps {
  fileId: number
  /** What the image shows. */
  alt?: string
}

/** A stored image. */
export function ImagePreview({ fileId, alt = '' }: ImagePreviewProps) {
  const { url, error } = useFileView(fileId)
  if (url) return <ImageSheet url={url} alt={alt} />
  return error ? <Callout error={error} /> : <LoadingIndicator />
}
