import styled from '@emotion/styled'
import { useAtomValue, useSetAtom } from 'jotai'
import { type PointerEvent, useEffect, useState } from 'react'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import type { PdfPageData } from '@/ui/pdf/viewerPlugin'
import { ownProps } from '@/ui/theme/styles'
import { useContractTemplateEditor } from './editorContext'
import { getDraggedCorner, moveBox, toPagePoint } from './fieldGeometry'
import { TemplateFieldBox } from './TemplateFieldBox'

/** A page of the template with the fields on it. */
export function TemplatePageLayer(page: PdfPageData) {
  const { pageIndex, scale, width, height } = page
  const { fields, atoms } = useContractTemplateEditor()
  const setSelectedKey = useSetAtom(atoms.selectedFieldKey)
  const isDragging = useAtomValue(atoms.draggedKind) !== null
  const [isPointedAt, setIsPointedAt] = useState(false)
  const handleDrop = useDrop(page)
  useFieldsOnPagesOnly(page.numberOfPages)
  const pageFields = fields.filter((field) => field.page === pageIndex)
  return (
    <>
      {page.canvasLayer}
      {page.textLayer}
      {page.annotationLayer}
      <FieldLayer
        data-page-index={pageIndex}
        data-scale={scale}
        isShaded={isDragging && isPointedAt}
        onPointerEnter={() => setIsPointedAt(true)}
        onPointerLeave={() => setIsPointedAt(false)}
        onPointerUp={handleDrop}
        onClick={() => setSelectedKey(null)}
      >
        {pageFields.map((field) => (
          <TemplateFieldBox
            key={field.key}
            field={field}
            scale={scale}
            page={{ width, height }}
            others={pageFields.filter((other) => other !== field)}
          />
        ))}
      </FieldLayer>
    </>
  )
}

/** Makes a field of what is let go over the page. */
function useDrop({ pageIndex, scale, width, height }: PdfPageData) {
  const { fields, setFields, atoms } = useContractTemplateEditor()
  const kind = useAtomValue(atoms.draggedKind)
  const item = useAtomValue(atoms.draggedItem)
  return ({ currentTarget, clientX, clientY }: PointerEvent<HTMLElement>) => {
    if (!kind || !item) return
    const pointer = { x: clientX, y: clientY }
    const { defaultSize } = SigningTemplateFieldType.enum[kind.type]
    const corner = getDraggedCorner({ ...item, pointer }, defaultSize, scale)
    const point = toPagePoint(corner, currentTarget.getBoundingClientRect(), scale)
    const surroundings = { page: { width, height }, others: [], snapDistance: 0 }
    const { x, y } = moveBox({ ...point, ...defaultSize }, { x: 0, y: 0 }, surroundings)
    setFields([...fields, { page: pageIndex, key: crypto.randomUUID(), ...kind, x, y }])
  }
}

/** Another document may have fewer pages than the one that the fields were placed on. */
function useFieldsOnPagesOnly(numberOfPages: number) {
  const { fields, setFields } = useContractTemplateEditor()
  useEffect(() => {
    const placed = fields.filter(({ page }) => page >= 0 && page < numberOfPages)
    if (placed.length < fields.length) setFields(placed)
  }, [fields, setFields, numberOfPages])
}

const FieldLayer = styled('div', ownProps())<{ isShaded: boolean }>`
  position: absolute;
  inset: 0;
  background: ${({ isShaded }) => (isShaded ? 'rgb(0 0 0 / 5%)' : 'none')};
`
