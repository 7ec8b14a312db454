import styled from '@emotion/styled'
import { useFileView } from '@/ui/files/useFileViewUrl'
import { Callout } from '@/ui/primitives/Callout'
import { LoadingIndicator } from '@/ui/primitives/LoadingIndicator'
import { shadow } from '@/ui/theme/styles'

interface ImagePreviewProps {
  fileId: number
  /** What the image shows. */
  alt?: string
}

/** A stored image on a white sheet. */
export function ImagePreview({ fileId, alt = '' }: ImagePreviewProps) {
  const { url, error } = useFileView(fileId)
  return (
    <Sheet>
      {url ? <img src={url} alt={alt} /> : error ? <Callout error={error} /> : <LoadingIndicator />}
    </Sheet>
  )
}

const Sheet = styled.div`
  min-height: 100px;
  padding: 2px;
  overflow: auto;
  background: white;
  box-shadow: ${shadow()};
  color: black;

  > img {
    display: block;
    width: 100%;
  }
`
