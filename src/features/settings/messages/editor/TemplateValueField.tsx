/*
 * Edits a value that is kept in two form fields, name.type and name.value: the type tells whether
 * the value is a data field of the event or is typed. The value field appears once there is a
 * type. For a data field it is a select with the options that pass dataFieldFilter, otherwise the
 * given input or a plain TextInput.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { CommunicationTemplateValueType } from '@/domain/enums/communication'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { mobileMedia } from '@/ui/layout/breakpoints'
import type { DataField } from '@/ui/richText/messageEvent'
import { useDataFieldOptions } from '@/ui/richText/useDataFieldOptions'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'

interface TemplateValueFieldProps {
  name: string
  label: string
  /** Which of the event's data fields fit. */
  dataFieldFilter?: (field: DataField) => boolean
  /** For a value that is typed. */
  input?: ReactNode
}

/** A value that comes from the event's data, or that is typed. */
export function TemplateValueField({ name, label, dataFieldFilter, input }: TemplateValueFieldProps) {
  const [type, setType] = useFieldValue<CommunicationTemplateValueType | null>(`${name}.type`)
  const [, setValue] = useFieldValue<string | null>(`${name}.value`)
  const dataFields = useDataFieldOptions(dataFieldFilter)

  function handleType(next: CommunicationTemplateValueType) {
    // After setType the variable type still holds the kind from this render, so the comparison
    // below is with the old one. Choosing the same kind again keeps the value.
    setType(next)
    // a typed text is no data field, and the other way round
    if (next !== type) setValue(null)
  }

  // The key on the value field remounts it when the kind changes, so nothing that the former input
  // kept for itself carries over.
  return (
    <FormSection transparent>
      <FieldLayout label={label}>
        <Row>
          <FormField name={`${name}.type`} hideLabel>
            <EnumSelect enumeration={CommunicationTemplateValueType} value={type} onChange={handleType} />
          </FormField>
          {type && (
            <FormField key={type} name={`${name}.value`} label={label} hideLabel>
              {type === 'DataField' ? <Select options={dataFields} /> : (input ?? <TextInput />)}
            </FormField>
          )}
        </Row>
      </FieldLayout>
    </FormSection>
  )
}

const Row = styled.div`
  flex: 1 1 auto;
  display: flex;
  gap: ${space(2)};
  min-width: 0;

  > :first-of-type {
    flex: none;
    width: 180px;
  }

  > :nth-of-type(2) {
    flex: 1 1 0;
  }

  ${mobileMedia} {
    flex-direction: column;
  }
`
