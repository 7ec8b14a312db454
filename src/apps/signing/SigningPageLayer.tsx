/*
 * Stacks the layers of a PDF page and lays the page's signing fields over them. The fields come
 * from the signing context; which one is selected is local state, so each page has its own
 * selection.
 */
import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { useSigning } from '@/ui/pdf/signing/context'
import type { PdfPageData } from '@/ui/pdf/viewerPlugin'
import { SigningFieldOverlay } from './fields/SigningFieldOverlay'

/** A page of a contract with the fields that are to be filled in on it. */
export function SigningPageLayer({ pageIndex, scale, canvasLayer, textLayer, annotationLayer }: PdfPageData) {
  const fields = useAtomValue(useSigning().selectors.pageFields(pageIndex))
  const [selectedKey, setSelectedKey] = useState<string | null>(null)
  return (
    <>
      {canvasLayer}
      {textLayer}
      {annotationLayer}
      <FieldLayer onClick={() => setSelectedKey(null)}>
        {fields.map((field) => (
          <SigningFieldOverlay
            key={field.key}
            field={field}
            scale={scale}
            isSelected={field.key === selectedKey}
            onSelect={({ key }) => setSelectedKey(key === selectedKey ? null : key)}
          />
        ))}
      </FieldLayer>
    </>
  )
}

/**
 * Fills the nearest positioned ancestor, so the fields share the page's origin.
 */
const FieldLayer = styled.div`
  position: absolute;
  inset: 0;
  z-index: 1;
`
