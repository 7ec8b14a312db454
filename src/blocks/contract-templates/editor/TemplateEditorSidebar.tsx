/*
 * Lists, per party of the contract, the kinds of field that can be dragged onto the pages. A kind
 * appears if the editor allows it and its own rules admit the party. The placed fields come from
 * the shared context, so the warning about a missing signature follows each field that is added or
 * removed.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { toIconName } from '@/ui/icons/toIconName'
import { canSign } from '@/ui/pdf/signing/fieldRules'
import { ContractParty, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { Heading } from '@/ui/primitives/text/Heading'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { useContractTemplateEditor } from './editorContext'
import { TemplateFieldSource } from './TemplateFieldSource'

/**
 * A kind without a list of parties is open to all. The ?? replaces only a missing answer, so a
 * false from includes stands.
 */
const mayFillIn = (party: ContractParty, type: SigningTemplateFieldType) =>
  SigningTemplateFieldType.enum[type].allowedParties?.includes(party) ?? true

/** The kinds of field that each party can get. */
export function TemplateEditorSidebar() {
  const { t } = useI18n('modules.contracts.templates.editor.sidebar')
  const { parties, allowedFieldTypes, fields } = useContractTemplateEditor()
  const translateParty = useEnumLabel(ContractParty)
  // Without parties there is nobody to give a field to, so a message takes the place of an empty
  // column.
  if (!parties.length) return <ErrorMessage error={t('add-contract-parties')} />
  return (
    <Column>
      {parties.map((party) => (
        <Section key={party}>
          <Heading element="h4" color="primary" icon={toIconName(ContractParty.enum[party].icon)}>
            {translateParty(party)}
          </Heading>
          {allowedFieldTypes
            .filter((type) => mayFillIn(party, type))
            .map((type) => (
              <TemplateFieldSource key={type} party={party} type={type} />
            ))}
          {!canSign(party, fields) && <Warning>{t('missing-signature')}</Warning>}
        </Section>
      ))}
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(4)};
  overflow: auto;
`

const Warning = styled.p`
  margin: 0;
  color: ${readableColor('danger')};
  font-size: ${fontSize(1)};
`

/**
 * Sections keep their full height, so that the column scrolls when they don't fit instead of
 * squeezing them.
 */
const Section = styled.section`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
`
