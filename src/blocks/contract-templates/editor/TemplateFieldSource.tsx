import styled from '@emotion/styled'
import { useAtomValue, useSetAtom } from 'jotai'
import type { PointerEvent } from 'react'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { borderLine, colorAlpha, ownProps, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { CountIndicator } from '../CountIndicator'
import { type FieldKind, useContractTemplateEditor } from './editorContext'
import { followPointer } from './followPointer'
import { usePlaceInSight } from './usePlaceInSight'

/** A kind of field to drag onto a page; a press puts one on the page in sight. */
export function TemplateFieldSource({ party, type }: FieldKind) {
  const { fields, atoms } = useContractTemplateEditor()
  const { icon, minInstances, maxInstances } = SigningTemplateFieldType.enum[type]
  const label = useEnumLabel(SigningTemplateFieldType)(type)
  const placeInSight = usePlaceInSight()
  const dragged = useAtomValue(atoms.draggedKind)
  const handlePointerDown = useDragSource({ party, type })
  return (
    <Chip isDragged={dragged?.type === type && dragged.party === party} onPointerDown={handlePointerDown}>
      <PlaceButton type="button" onClick={() => placeInSight({ party, type })}>
        <Grip>
          <IconGlyph icon="grip-dots-vertical" color="muted" />
        </Grip>
        <IconGlyph icon={toIconName(icon)} fixedWidth />
        <Label>{label}</Label>
      </PlaceButton>
      <CountIndicator
        value={fields.filter((field) => field.party === party && field.type === type).length}
        minValue={minInstances}
        maxValue={maxInstances}
      />
    </Chip>
  )
}

function useDragSource(kind: FieldKind) {
  const { atoms } = useContractTemplateEditor()
  const setKind = useSetAtom(atoms.draggedKind)
  const setItem = useSetAtom(atoms.draggedItem)
  return (event: PointerEvent<HTMLElement>) => {
    if (event.button !== 0) return
    const { left, top } = event.currentTarget.getBoundingClientRect()
    const grip = { x: event.clientX - left, y: event.clientY - top }
    // a finger would keep all its events here, while the pages wait for it
    const target = event.target as Element
    if (target.hasPointerCapture?.(event.pointerId)) target.releasePointerCapture(event.pointerId)
    followPointer(event, {
      onMove({ clientX: x, clientY: y }) {
        setKind(kind)
        setItem({ pointer: { x, y }, grip })
      },
      onEnd() {
        setKind(null)
        setItem(null)
      },
    })
  }
}

const Chip = styled('div', ownProps())<{ isDragged: boolean }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding-right: ${space(2)};
  border: ${borderLine};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  opacity: ${({ isDragged }) => (isDragged ? 0.5 : 1)};
  cursor: grab;
  user-select: none;
  -webkit-touch-callout: none;
  /* a finger that moves up or down scrolls, unless it holds the grip */
  touch-action: pan-y;

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('primary', 0.1)};
    }
  }
`

const PlaceButton = styled.button`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
  min-height: 44px;
  padding: 0;
  border: none;
  background: none;
  color: inherit;
  font: inherit;
  text-align: left;
  cursor: inherit;
`

const Grip = styled.span`
  align-self: stretch;
  display: flex;
  align-items: center;
  padding: ${space(0, 0, 0, 2)};
  touch-action: none;

  ${touchMedia} {
    justify-content: center;
    width: 44px;
    padding: 0;
  }
`

const Label = styled.span`
  min-width: 0;
  overflow-wrap: break-word;
  line-height: 1.2;
`
