/*
 * Draws an icon and the translated name of the field's party in a box that fills whatever its
 * parent measures out. The field's type is not read: the icon is always that of CurrentDate, so
 * choosing this component for the right fields is up to the caller.
 */
import styled from '@emotion/styled'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { IconGlyph } from '../../icons/IconGlyph'
import { toIconName } from '../../icons/toIconName'
import { radius } from '../../theme/styles'
import type { FieldPreviewProps } from './SigningFieldPreview'
import { ContractParty, SigningTemplateFieldType } from './signingEnums'

/** How a field for the date of signing is drawn on a template. */
export function CurrentDateFieldPreview({ field }: FieldPreviewProps) {
  const party = useEnumLabel(ContractParty)(field.party)
  return (
    <Box>
      <IconGlyph icon={toIconName(SigningTemplateFieldType.enum.CurrentDate.icon)} inline />
      <Party>{party}</Party>
    </Box>
  )
}

/* on paper, in light and dark mode alike */
const Box = styled.div`
  display: flex;
  align-items: center;
  width: 100%;
  height: 100%;
  padding: 2px 8px;
  border: 1px solid white;
  border-radius: ${radius()};
  outline: 1px solid #ccc;
  overflow: hidden;
  background: #fafafa;
  color: #999;
  font: italic 12px Arial, Helvetica, sans-serif;
`

/**
 * A flex item doesn't shrink below its text by default; without the zero minimum a long name would
 * be cut off without an ellipsis.
 */
const Party = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`
