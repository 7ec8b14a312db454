import { useI18n } from '@/core/i18n/useI18n'
import type { AttributeEntry, AttributeGroup } from '@/domain/records/attributes'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { AttributeInput } from './AttributeInput'
import { type FlatAttribute, flattenAttributes, isAttributeGroup } from './definitions'

interface AttributeFieldProps {
  attribute: FlatAttribute
  hideLabel?: boolean
}

/** The field of a form for one attribute; nothing for one that the user may not see. */
export function AttributeField({ attribute, hideLabel }: AttributeFieldProps) {
  const { tt } = useI18n()
  const { name, label, info, type, isHidden, isReadOnly, isRequired } = attribute
  if (isHidden) return null
  return (
    <FormField
      name={name}
      label={tt(label)}
      info={info ? tt(info) : undefined}
      optional={isRequired === false}
      // a toggle carries its own label
      hideLabel={hideLabel || (type === 'boolean' && !isReadOnly)}
    >
      <AttributeInput attribute={attribute} hideLabel={hideLabel} />
    </FormField>
  )
}

/** The fields for a tree of attributes, with a section for each group. */
export const AttributeFields = ({ attributes }: { attributes: readonly AttributeEntry[] }) =>
  attributes.map((entry) =>
    isAttributeGroup(entry) ? (
      <AttributeGroupSection key={entry.name} group={entry} />
    ) : (
      <AttributeField key={entry.name} attribute={entry} />
    ),
  )

function AttributeGroupSection({ group }: { group: AttributeGroup }) {
  const { tt } = useI18n()
  if (flattenAttributes(group.attributes).every(({ isHidden }) => isHidden)) return null
  return (
    <FormSection sub title={tt(group.label)}>
      <AttributeFields attributes={group.attributes ?? []} />
    </FormSection>
  )
}
