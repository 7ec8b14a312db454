import styled from '@emotion/styled'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'

export interface TemplateDisplayProps {
  /** Also of a field that is not on the page yet. */
  field: Pick<SigningTemplateField, 'type' | 'party'> &
    Partial<Pick<SigningTemplateField, 'label' | 'is_required'>>
}

/** How a question is drawn on a template. */
export const TextInputFieldPreview = ({ field }: TemplateDisplayProps) => (
  <Box>
    <IconGlyph icon="input-text" inline />
    <Label>{field.label}</Label>
    {field.is_required && <Mark>*</Mark>}
  </Box>
)

/* on paper, in light and dark mode alike */
const Box = styled.div`
  display: flex;
  align-items: center;
  gap: 4px;
  width: 100%;
  height: 100%;
  padding: 2px 8px;
  border: 1px solid #ccc;
  border-radius: 3px;
  overflow: hidden;
  background: #fafafa;
  color: #707070;
  font: italic 12px Arial, Helvetica, sans-serif;
`

const Label = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`

const Mark = styled.span`
  color: #c62828;
`
