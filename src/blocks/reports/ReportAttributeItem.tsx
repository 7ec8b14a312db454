import styled from '@emotion/styled'
import { Fragment, type MouseEvent } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { ReportColumnType } from '@/domain/enums/reports'
import { IconButton } from '@/ui/buttons/IconButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import {
  colorAlpha,
  contrastColor,
  fontFamily,
  fontSize,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
} from '@/ui/theme/styles'

export interface ReportAttributeItemProps {
  /** Path of the attribute in its model. */
  attribute: string
  /** Tells the attribute from all others in the picker. */
  name: string
  label: string
  /** The joined models on the way to the attribute. */
  modelLabels?: readonly string[]
  type: ReportColumnType
  isDragging?: boolean
  isSelected?: boolean
  /** What `useDraggable` gives; the whole row is the handle. */
  draggable?: { ref: (element: Element | null) => void }
  /** Moves the attribute to the other list; the button of the row does so too. */
  onDoubleClick?: (name: string) => void
}

/** An attribute that a report can show, in either list of the column picker. */
export function ReportAttributeItem({
  attribute,
  name,
  label,
  modelLabels = [],
  type,
  isDragging = false,
  isSelected = false,
  draggable,
  onDoubleClick,
}: ReportAttributeItemProps) {
  const { t } = useI18n('modules.spreadsheet.attribute-selector')
  return (
    <Row
      ref={draggable?.ref}
      data-dragging={isDragging || undefined}
      onDoubleClick={onDoubleClick && (() => onDoubleClick(name))}
    >
      <IconGlyph icon="grip-vertical" size="sm" color="muted" />
      <TypeIcon>
        <EnumValueIcon fixedWidth enumeration={ReportColumnType} value={type} />
      </TypeIcon>
      <Names>
        {modelLabels.length > 0 && <ModelPath labels={modelLabels} />}
        <span>{label}</span>
      </Names>
      <Path title={attribute}>{attribute}</Path>
      {onDoubleClick && (
        <IconButton
          muted
          size="small"
          icon={isSelected ? 'trash' : 'plus'}
          variant={isSelected ? 'danger' : 'primary'}
          title={t(isSelected ? 'remove' : 'add', { label })}
          onClick={() => onDoubleClick(name)}
          // two quick presses are no double click on the row
          onDoubleClick={(event: MouseEvent) => event.stopPropagation()}
        />
      )}
    </Row>
  )
}

const ModelPath = ({ labels }: { labels: readonly string[] }) => (
  <Models>
    {labels.map((label, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a path can lead through models of one name
      <Fragment key={index}>
        {index > 0 && <IconGlyph icon="arrow-right" size="sm" inline />}
        <span>{label}</span>
      </Fragment>
    ))}
  </Models>
)

const Row = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  margin: 1px 0;
  padding: ${space(1, 3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  cursor: grab;
  user-select: none;

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('primary', 0.2)};
    }
  }

  &[data-dragging] {
    background: ${solidColor('primary')};
    cursor: grabbing;

    &,
    * {
      color: ${contrastColor('primary')};
    }
  }
`

const TypeIcon = styled.span`
  flex: none;
  color: ${readableColor('primary', 0.2)};
`

const Names = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-width: 0;
  font-size: ${fontSize(2)};
  overflow-wrap: anywhere;
`

const Models = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  font-size: ${fontSize(1)};
  color: ${readableColor('primary', 0.2)};
`

const Path = styled.code`
  /* gives way to the label first */
  flex: 0 100 auto;
  min-width: 4em;
  max-width: 180px;
  overflow: hidden;
  font-family: ${fontFamily('fixedWidth')}, monospace;
  font-size: 12px;
  text-overflow: ellipsis;
  white-space: nowrap;
  color: ${readableColor('muted', 0.2)};
`
