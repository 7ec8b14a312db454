/*
 * Draws two icons side by side, one for the field's type and one for its party, in a dashed box
 * that takes its size from the parent.
 */
import styled from '@emotion/styled'
import { EnumValueIcon } from '../../primitives/EnumValueIcon'
import { colorAlpha, readableOnPaper } from '../../theme/styles'
import type { SigningField } from './field'
import { ContractParty, SigningTemplateFieldType } from './signingEnums'

export interface FieldPreviewProps {
  /**
   * Just these two, so a template's field, which has no value, fits as well as a signer's.
   */
  field: Pick<SigningField, 'type' | 'party'>
}

/** How a field for initials is drawn on a template. */
export const SigningFieldPreview = ({ field }: FieldPreviewProps) => (
  <Box>
    <EnumValueIcon enumeration={SigningTemplateFieldType} value={field.type} />
    <EnumValueIcon enumeration={ContractParty} value={field.party} />
  </Box>
)

const Box = styled.div`
  display: flex;
  align-items: center;
  justify-content: center;
  gap: 0.33em;
  width: 100%;
  height: 100%;
  padding: 0.2em;
  border: 1px dashed ${colorAlpha('primary', 0.4)};
  border-radius: 8px;
  overflow: hidden;
  background: #fafafaee;
  color: ${readableOnPaper('primary')};
  font-size: 11px;
`
