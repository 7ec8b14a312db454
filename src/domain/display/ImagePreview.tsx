/*
 * Loads the view of a stored file by its id and shows the image, a loading indicator or an error
 * that can be retried.
 */
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { ImageSheet } from '@/ui/files/ImageSheet'
import { useFileView } from '@/ui/files/useFileViewUrl'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'

interface ImagePreviewProps {
  fileId: number
  /** What the image shows. */
  alt?: string
}

/** A stored image. */
export function ImagePreview({ fileId, alt = '' }: ImagePreviewProps) {
  const { url, error, reload } = useFileView(fileId)
  // A url goes first, so an error is shown only while there is none.
  if (url) return <ImageSheet url={url} alt={alt} />
  return error ? <ErrorMessage error={error} onRetry={reload} padding={3} /> : <LoadingIndicator />
}
