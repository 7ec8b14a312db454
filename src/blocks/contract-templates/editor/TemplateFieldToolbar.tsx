import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import type { FieldSize } from '@/ui/pdf/signing/signingEnums'
import { Tag } from '@/ui/primitives/Tag'
import { fontSize, radius, shadow, space, themeColor } from '@/ui/theme/styles'
import type { FieldBox } from './fieldGeometry'

/** In pixels, at every zoom; the gap is that between the toolbar and its field. */
const toolbarHeight = 28
const toolbarGap = 8

interface TemplateFieldToolbarProps {
  box: FieldBox
  page: FieldSize
  scale: number
  typeLabel: string
  partyLabel: string
  /** Absent when there is nothing to set. */
  onEdit?: () => void
  onDelete: () => void
}

/** Says what the selected field is, and what can be done with it. */
export function TemplateFieldToolbar({
  box,
  page,
  scale,
  typeLabel,
  partyLabel,
  onEdit,
  onDelete,
}: TemplateFieldToolbarProps) {
  const { word } = useI18n()
  // near the page's edge it would be out of reach
  const isBelow = box.y * scale < toolbarHeight + toolbarGap
  const start = isBelow ? 'top' : 'bottom'
  return (
    <Place
      style={{
        left: -box.x,
        width: page.width * scale,
        [start]: '100%',
        transformOrigin: `${start} left`,
        transform: `scale(${1 / scale})`,
      }}
    >
      <Bar style={{ '--from': isBelow ? '-100%' : '100%' } as object}>
        <Tag plain label={typeLabel} />
        <Tag plain label={partyLabel} />
        {onEdit && <IconButton icon="pencil" size="small" title={word('edit')} onClick={onEdit} />}
        <IconButton icon="trash" size="small" variant="danger" title={word('delete')} onClick={onDelete} />
      </Bar>
      <RightOfField style={{ flexBasis: (page.width - box.x - box.width) * scale }} />
    </Place>
  )
}

const slideIn = keyframes`
  from {
    opacity: 0;
    transform: translateY(var(--from));
  }
`

/* as wide as the page; the gap leaves the field's handles free */
const Place = styled.div`
  position: absolute;
  display: flex;
  justify-content: flex-end;
  pointer-events: none;
  padding: ${toolbarGap}px 0;
`

/* gives way where the toolbar wouldn't fit on the page */
const RightOfField = styled.span`
  flex: 0 1 auto;
`

const Bar = styled.div`
  pointer-events: auto;
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  height: ${toolbarHeight}px;
  padding: ${space(0, 1)};
  border-radius: ${radius()};
  background: ${themeColor('windowBackground')};
  box-shadow: ${shadow()};
  color: ${themeColor('body')};
  font-size: ${fontSize(1)};
  white-space: nowrap;
  animation: ${slideIn} 150ms ease-out;

  @media (prefers-reduced-motion: reduce) {
    animation: none;
  }
`
