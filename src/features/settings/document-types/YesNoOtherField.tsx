/*
 * Puts a select with three options over one form value that is a boolean or something else, with
 * the children as the input for something else. Picking the third option writes nothing to the
 * form: the current value is remembered, and a problem is held on the field until the children
 * write a value to that same field.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { FieldNameProvider, useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFormReset } from '@/ui/forms/engine/useFormReset'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import type { IconName } from '@/ui/icons/iconNames'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'

interface YesNoOtherFieldProps extends FormFieldProps {
  yesLabel?: string
  noLabel?: string
  orLabel?: string
  yesIcon?: IconName
  noIcon?: IconName
  orIcon?: IconName
  /** Further parts of the options. */
  yes?: Partial<SelectOption>
  no?: Partial<SelectOption>
  or?: Partial<SelectOption>
}

/**
 * Exists in the select only and is never written to the form.
 */
const other = 'other'
const missingValue: ValidationMessageKey = '@invalid_enum_value'

/** Yes, no, or a value for which the children are the input. */
export function YesNoOtherField(props: YesNoOtherFieldProps) {
  const { word } = useI18n()
  const { yesLabel = word('yes'), noLabel = word('no'), orLabel = word('other-namely') } = props
  const { yesIcon = 'check-circle', noIcon = 'ban', orIcon = 'ellipsis-h' } = props
  const { yes, no, or, children, ...field } = props
  const [value, setValue] = useFieldValue<unknown>(field.name)
  // Null and undefined are no answer yet; whatever else isn't a boolean counts as the third
  // option, even an empty list.
  const hasOther = value !== null && value !== undefined && typeof value !== 'boolean'
  /** The value that stays until the input below has one. */
  const [waiting, setWaiting] = useState<{ value: unknown }>()
  // Waiting ends by itself when the value changes: with true remembered, a [5] from the children
  // makes hasOther true, so no effect has to clear the state.
  const isWaiting = !hasOther && waiting !== undefined && waiting.value === value
  useFormReset(() => setWaiting(undefined))
  useFieldProblem(useFieldName(field.name), isWaiting ? missingValue : undefined)

  // Yes or no is written at once and ends the waiting. For the third option the old value stays in
  // the form, and the problem above keeps it from being saved.
  function handleChange(choice: unknown) {
    setWaiting(choice === other ? { value } : undefined)
    if (choice !== other) setValue(choice)
  }

  const options: SelectOption[] = [
    { value: true, label: yesLabel, icon: yesIcon, color: 'success', ...yes },
    { value: false, label: noLabel, icon: noIcon, color: 'danger', ...no },
    { value: other, label: orLabel, icon: orIcon, color: 'info', ...or },
  ]
  return (
    <Column>
      <FormField {...field}>
        <Select options={options} value={hasOther || isWaiting ? other : value} onChange={handleChange} />
      </FormField>
      {(hasOther || isWaiting) && (
        <FieldLayout label={orLabel} hideLabel>
          <FieldNameProvider name={field.name}>{children}</FieldNameProvider>
        </FieldLayout>
      )}
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
`
