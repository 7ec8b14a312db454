import { ImageSheet } from '@/ui/files/ImageSheet'
import { useFileView } from '@/ui/files/useFileViewUrl'
import { Callout } from '@/ui/primitives/Callout'
import { LoadingIndicator } from '@/ui/primitives/LoadingIndicator'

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
