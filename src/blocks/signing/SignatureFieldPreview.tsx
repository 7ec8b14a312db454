/*
 * Draws the placeholder for a signature: an icon beside the word for it and the translated party
 * that has to sign.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { FieldPreviewProps } from '@/ui/pdf/signing/SigningFieldPreview'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'
import { colorAlpha, readableOnPaper } from '@/ui/theme/styles'

/** How a field for a signature is drawn on a template. */
export function SignatureFieldPreview({ field }: FieldPreviewProps) {
  const { word } = useI18n()
  // `useEnumLabel` gives a function, which is called at once with the party of this field.
  const party = useEnumLabel(ContractParty)(field.party)
  return (
    <Box>
      <IconGlyph icon="signature" style={{ fontSize: 26 }} />
      <Texts>
        <small>{word('signature')}</small>
        {party}
      </Texts>
    </Box>
  )
}

/**
 * Takes its size from the parent, so the field's place on the page decides it; whatever doesn't
 * fit is cut off.
 */
const Box = styled.div`
  display: flex;
  align-items: center;
  gap: 8px;
  width: 100%;
  height: 100%;
  padding: 4px 10px;
  border: 1px dashed ${colorAlpha('primary', 0.4)};
  border-radius: 8px;
  overflow: hidden;
  background: #fafafaee;
  color: ${readableOnPaper('primary')};
  font-size: 12px;
  line-height: 1.2;
`

/**
 * The texts stay on one line each. `min-width: 0` lets them shrink below their own width, so a
 * long party name is clipped instead of squeezing the icon.
 */
const Texts = styled.span`
  display: flex;
  flex-direction: column;
  min-width: 0;
  white-space: nowrap;

  > small {
    font-size: 9px;
  }
`
