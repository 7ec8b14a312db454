/*
 * Lays out the inputs of one contract in a row that wraps, to be placed inside the form that holds
 * their values: each field finds its value by name. The settings of the type decide about a job,
 * placement, booking and worker, while location, role and file depend on what the row chose to
 * show. Where a client signs through a signing method, the signer can be changed and optionally
 * remembered.
 */
import styled from '@emotion/styled'
import { dateFormats } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { InlineAttributeFields } from '@/domain/attributes/InlineAttributeFields'
import type { ContractFormData } from '@/domain/contracts/creation'
import type { ContractType } from '@/domain/records/contracts'
import type { RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DateInput } from '@/ui/dates/DateInput'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { desktopMedia } from '@/ui/layout/breakpoints'
import { ContractSignerSelect } from '../form/ContractSignerSelect'
import { usePartiesFilter } from '../form/usePartiesFilter'

interface MissingContractFieldsProps {
  contractType: ContractType
  /**
   * What the form started from, not what is typed since. It gives the client for the selects and
   * the usual signer to compare with.
   */
  initialData: ContractFormData
  /**
   * Without one nobody is asked to sign, so the signer field stays away.
   */
  hasSigningMethod: boolean
  /** What is asked besides what the type needs. */
  shown: { location: boolean; role: boolean; file: boolean }
}

/** The fields of a contract side by side: what is known already is filled in. */
export function MissingContractFields({
  contractType,
  initialData,
  hasSigningMethod,
  shown,
}: MissingContractFieldsProps) {
  // The settings also guard a rule for dates: the end date can be cleared unless the type requires
  // one. A worker is asked for only when the type is specific to a worker who isn't one of its
  // parties.
  const { settings, parties, model_attributes } = contractType
  // Shared by the selects for jobs and placements, to offer those that fit the parties.
  const isOfParties = usePartiesFilter(contractType)
  return (
    <WrappingGroup>
      <FormInlineField name="valid_from" inputWidth={140}>
        <DateInput transparent format={dateFormats.shortFriendly} />
      </FormInlineField>
      <FormInlineField name="valid_through" inputWidth={140}>
        <DateInput
          transparent
          format={dateFormats.shortFriendly}
          nullable={!settings.requires_valid_through_date}
        />
      </FormInlineField>
      <InlineAttributeFields attributes={model_attributes} name="contract_attributes" />
      {shown.location && (
        <FormInlineField name="location_ids" inputWidth={220}>
          <LocationSelect transparent multiple clientId={initialData.client_id} />
        </FormInlineField>
      )}
      {shown.role && (
        <FormInlineField name="role_ids" inputWidth={220}>
          <ResourceSelect resource="roles" transparent multiple />
        </FormInlineField>
      )}
      {settings.is_job_specific && (
        <FormInlineField name="job_id" inputWidth={220}>
          <ResourceSelect resource="jobs" filter={isOfParties} transparent />
        </FormInlineField>
      )}
      {settings.is_placement_specific && (
        <FormInlineField name="placement_id" inputWidth={220}>
          <ResourceSelect resource="placements" filter={isOfParties} transparent />
        </FormInlineField>
      )}
      {settings.is_booking_specific && (
        <FormInlineField name="booking_id" inputWidth={120}>
          <NumberInput transparent icon="hashtag" min={1} precision={0} />
        </FormInlineField>
      )}
      {settings.is_worker_specific && !parties.includes('Worker') && (
        <FormInlineField name="worker_id" inputWidth={220}>
          <ResourceSelect resource="workers" transparent />
        </FormInlineField>
      )}
      {parties.includes('Client') && hasSigningMethod && <SignerFields initialData={initialData} />}
      {shown.file && (
        <FormInlineField name="signed_file_id">
          <FileBox>
            <SingleFileInput allowedFileTypes={['PDF']} />
          </FileBox>
        </FormInlineField>
      )}
    </WrappingGroup>
  )
}

/** Another signer than usual can be kept for the next time. */
function SignerFields({ initialData }: Pick<MissingContractFieldsProps, 'initialData'>) {
  const { word } = useI18n()
  // Follows the input, so that the toggle comes and goes while someone chooses. If the form began
  // with signer 7, choosing 9 shows it; going back to 7 or clearing the field hides it.
  const [signerId] = useFieldValue<RecordId | null>('client_contract_signer_contact_id')
  return (
    <>
      <FormInlineField name="client_contract_signer_contact_id" inputWidth={220}>
        <ContractSignerSelect transparent clientId={initialData.client_id} />
      </FormInlineField>
      {signerId && signerId !== initialData.client_contract_signer_contact_id && (
        <FormInlineField name="save_client_contract_signer_contact_id" label={word('remember')}>
          <Toggle hideLabel />
        </FormInlineField>
      )}
    </>
  )
}

/**
 * On a desktop the fields go on to a next line when they don't fit, and the group is no wider than
 * they need.
 */
const WrappingGroup = styled(InlineFieldGroup)`
  ${desktopMedia()} {
    flex-wrap: wrap;
    width: fit-content;
  }
`

/**
 * A fixed width, as the field around it gets no inputWidth like the others do.
 */
const FileBox = styled.div`
  width: 265px;
`
