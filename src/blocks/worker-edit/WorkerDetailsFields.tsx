/*
 * Lays out the inputs for a worker's details inside a form that the caller provides. It keeps no
 * values itself: `name` says where they stand in the form's data, and the same name goes to the
 * section of personal fields and to the attributes below it. The read-only name and the phone
 * number show only when the caller asks for them.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { AttributeSelection } from '@/domain/attributes/definitions'
import { Gender } from '@/domain/enums/people'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'

interface WorkerDetailsFieldsProps {
  /** Where the worker stands in the form's data. */
  name: string
  /** The worker's name, to be read only. */
  showName?: string
  showPhoneNumber?: boolean
  /**
   * Without `showPhoneNumber` this does nothing; left out, it makes the phone number optional.
   */
  phoneNumberRequired?: boolean
  /** Only these attributes show; by default all that the user may see. */
  attributeSelection?: AttributeSelection | null
}

/**
 * `as const` keeps the three literal names, where a plain array would widen them to strings.
 */
const genders = ['Male', 'Female', 'Other'] as const

/** Who a worker is and where they live, with the attributes of the agency's own. */
export function WorkerDetailsFields(props: WorkerDetailsFieldsProps) {
  // An empty `showName` counts as none, so no row with an empty value appears.
  const { name, showName, showPhoneNumber, phoneNumberRequired, attributeSelection } = props
  const { t } = useI18n('components.workers.fields')
  // The attributes stand beside the named section, not in it, which is why they are given `name`
  // themselves.
  return (
    <>
      <FormSection name={name}>
        {showName && (
          <FieldLayout label={t('name')}>
            <ReadOnlyValue label={showName} />
          </FieldLayout>
        )}
        <FieldRow>
          <FormField name="date_of_birth">
            <DateInput showMonthSelect showYearSelect />
          </FormField>
          <FormField name="gender">
            <EnumSelect enumeration={Gender} only={genders} />
          </FormField>
        </FieldRow>
        {showPhoneNumber && (
          <FormField name="user.phone_number" optional={!phoneNumberRequired}>
            <PhoneInput />
          </FormField>
        )}
        <FormSection sub title={t('sections.address')} icon="street-view">
          <AddressLookupField name="address" />
        </FormSection>
      </FormSection>
      <AttributeSection model="Worker" name={name} selection={attributeSelection} />
    </>
  )
}
