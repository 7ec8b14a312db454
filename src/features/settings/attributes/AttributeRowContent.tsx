/*
 * Draws a closed attribute definition as one line, with the icon of its type, its translated label
 * and the icons of its policies, both in the list and on the card shown during a drag.
 */
import styled from '@emotion/styled'
import { AttributeType } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import { ModelAttributePolicy } from '@/domain/attributes/policies'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { EnumValueIcon, getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Tag } from '@/ui/primitives/Tag'
import { fontSize, space } from '@/ui/theme/styles'

/** An attribute at a glance: what it is, and who may see it. */
export function AttributeRowContent({ definition }: { definition: AttributeDefinition }) {
  const { tt, word } = useI18n()
  // A missing policy counts as 'Full'. The worker's icon is added only where it differs from the
  // client's: policyClient 'None' without a policyWorker gives two icons, for 'None' and 'Full',
  // while a definition with neither gives one.
  const { type, label, policyClient = 'Full', policyWorker = 'Full', isRequired } = definition
  return (
    <Line>
      <IconLabel icon={getEnumIcon(AttributeType, type)} color="primary" label={tt(label)} />
      <EnumValueIcon size="sm" enumeration={ModelAttributePolicy} value={policyClient} />
      {policyWorker !== policyClient && (
        <EnumValueIcon size="sm" enumeration={ModelAttributePolicy} value={policyWorker} />
      )}
      {isRequired && (
        <SmallText>
          <Tag plain color="muted" label={word('required')} />
        </SmallText>
      )}
    </Line>
  )
}

const Line = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 2)};
  min-width: 0;
  overflow-wrap: anywhere;
`

const SmallText = styled.span`
  font-size: ${fontSize(1)};
`
