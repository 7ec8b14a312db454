/*
 * Draws the dragged kind of field in a layer over the whole window, using the drag state that the
 * editor's parts share. It shows nothing unless both the kind and the dragged item are set.
 */
import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import { createPortal } from 'react-dom'
import { templateDisplays } from '@/blocks/signing/templateDisplays'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { useContractTemplateEditor } from './editorContext'
import { getDraggedCorner } from './fieldGeometry'

/** Shows the field that is on its way to a page, as large as it will be there. */
export function TemplateDragPreview({ scale }: { scale: number }) {
  const { atoms } = useContractTemplateEditor()
  const kind = useAtomValue(atoms.draggedKind)
  const item = useAtomValue(atoms.draggedItem)
  if (!kind || !item) return null
  const { defaultSize } = SigningTemplateFieldType.enum[kind.type]
  const { x, y } = getDraggedCorner(item, defaultSize, scale)
  const Display = templateDisplays[kind.type]
  // The portal keeps the layer clear of the editor's clipping and scrolling. Scaling starts from
  // the top left, so the computed corner stays where it is.
  return createPortal(
    <Layer>
      <div
        style={{
          ...defaultSize,
          transformOrigin: 'top left',
          transform: `translate(${x}px, ${y}px) scale(${scale})`,
        }}
      >
        <Display field={kind} />
      </div>
    </Layer>,
    document.body,
  )
}

/**
 * Without pointer-events: none the layer would lie between the pointer and the page on which the
 * field is let go.
 */
const Layer = styled.div`
  position: fixed;
  inset: 0;
  z-index: 100;
  overflow: hidden;
  pointer-events: none;
`
