/*
 * Shows the icon that a node view is dragged by: tiptap starts a drag from the element with
 * data-drag-handle, and contentEditable={false} keeps the cursor out.
 */
import styled from '@emotion/styled'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { readableColor } from '@/ui/theme/styles'

/** Drags a node through its text. */
export const NodeHandle = ({ icon }: { icon?: string | null }) => (
  <Handle data-drag-handle contentEditable={false}>
    <IconGlyph icon={toIconName(icon ?? 'grip-vertical')} />
  </Handle>
)

const Handle = styled.span`
  flex: none;
  color: ${readableColor('muted')};
  cursor: grab;
`
