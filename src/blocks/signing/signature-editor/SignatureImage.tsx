/*
 * Shows a signature from whichever source fits its graphic type: an uploaded file, a trimmed
 * drawing or an image of typed text.
 */
import styled from '@emotion/styled'
import type { CSSProperties } from 'react'
import type { Signature } from '@/domain/records/contracts'
import { useFileViewUrl } from '@/ui/files/useFileViewUrl'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface SignatureImageProps {
  signature: Partial<Signature>
  style?: CSSProperties
}

/** A signature as it stands on paper. */
export function SignatureImage({ signature, style }: SignatureImageProps) {
  const { graphic_type, file_id, text, text_image_base64, trimmed_image_base64 } = signature
  // Hooks must run on every render, so the other types pass null instead of skipping the call.
  const fileUrl = useFileViewUrl(graphic_type === 'Image' ? file_id : null)
  // A signature without a graphic type is treated as a drawing.
  const image = { Image: fileUrl, Drawing: trimmed_image_base64, Text: text_image_base64 }[
    graphic_type ?? 'Drawing'
  ]
  return <Box style={style}>{image ? <img src={image} alt={text ?? ''} /> : <EmptyValue />}</Box>
}

/**
 * Large images shrink to the box; small ones are not enlarged.
 */
const Box = styled.div`
  > img {
    max-width: 100%;
    max-height: 100%;
  }
`
