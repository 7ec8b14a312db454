import styled from '@emotion/styled'
import { type NodeViewProps, NodeViewWrapper } from '@tiptap/react'
import type { DataFieldAttributes } from '@/domain/records/templates'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { colorAlpha, fontFamily, fontWeight, ownProps, radius, readableColor, space } from '@/ui/theme/styles'
import { NodeHandle } from './NodeHandle'

/** A data field in the text that is edited. */
export function DataFieldNodeView({ node, selected }: NodeViewProps) {
  const { fieldName, label, group, icon } = node.attrs as DataFieldAttributes
  return (
    <NodeViewWrapper as="span">
      <Chip isSelected={selected}>
        <Edge icon="angle-double-left" color="muted" />
        <NodeHandle icon={icon} />
        <span>
          {group && <small>{group} &gt; </small>}
          {label ?? fieldName}
        </span>
        <Edge icon="angle-double-right" color="muted" />
      </Chip>
    </NodeViewWrapper>
  )
}

const Chip = styled('span', ownProps())<{ isSelected: boolean }>`
  display: inline-flex;
  align-items: baseline;
  gap: 0.3em;
  padding: ${space(0, 1)};
  border-radius: ${radius()};
  background: ${({ isSelected, theme }) => (isSelected ? colorAlpha('tertiary', 0.2)({ theme }) : 'none')};
  color: ${readableColor('tertiary')};
  font-family: ${fontFamily('fixedWidth')}, monospace;
  font-weight: ${fontWeight('bold')};
  line-height: 1.2;
`

const Edge = styled(IconGlyph)`
  font-size: 0.6em;
`
