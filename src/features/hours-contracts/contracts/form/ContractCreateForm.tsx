/*
 * Lets staff create a contract, with the chosen type deciding what is asked and how it is checked.
 * The form holds the values; type, creation method and validation schema are derived from them on
 * each render and passed down to the sections. Changing the type, the method or the client clears
 * values that no longer fit. On submit the data is validated, narrowed to the chosen type and sent
 * with the create_contract action.
 */
import { useCallback, useState } from 'react'
import { pickContractValues } from '@/blocks/contracts/form/contractSchema'
import { useContractFormSchema, useHasSigningMethod } from '@/blocks/contracts/form/useContractFormSchema'
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { ContractFormData } from '@/domain/contracts/creation'
import type { ContractType } from '@/domain/records/contracts'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { type ContractCreationMethod, ContractDocumentSection } from './ContractDocumentSection'
import { ContractPartiesSection } from './ContractPartiesSection'
import { ContractSignerSection } from './ContractSignerSection'
import { ContractValiditySection } from './ContractValiditySection'

/**
 * The records given here fill in the form beforehand, and a given type, worker or client is shown
 * as settled instead of as a select.
 */
interface ContractCreateFormProps
  extends Pick<ServerActionOptions<'create_contract'>, 'redirectTo' | 'onSuccess'> {
  contractType?: ContractType | null
  worker?: Worker | null
  client?: Client | null
  location?: Location | null
  validFrom?: Date | null
}

/** A new contract, to be signed here or signed already. */
export function ContractCreateForm({
  contractType,
  worker,
  client,
  location,
  validFrom,
  ...followUp
}: ContractCreateFormProps) {
  const { t } = useI18n('components.contracts.contract-form')
  const ofTypes = useBundleTranslator('settings.contract-types')
  const contractTypes = useSyncResource('contractTypes')
  const findType = (typeId: RecordId | undefined) => contractTypes.find(({ id }) => id === typeId)
  const createContract = useServerAction<'create_contract', ContractFormData>({
    action: 'create_contract',
    // The values depend on the type chosen at the moment of sending. Without a known type the data
    // goes out as it is.
    prepareData(data) {
      const chosen = findType(data.contract_type_id)
      return chosen ? pickContractValues(data, chosen) : data
    },
    deserialize: true,
    toastMessage: t('success.create'),
    ...followUp,
  })
  // A location brings its own client along when no client is given. That client is filled in but
  // stays open to change, since only the client prop makes the field read-only.
  const form = useForm<ContractFormData>({
    initialData: {
      contract_type_id: contractType?.id,
      worker_id: worker?.id,
      client_id: client?.id ?? location?.client_id,
      location_ids: location ? [location.id] : undefined,
      valid_from: validFrom ? toApiDate(validFrom) : undefined,
      client_contract_signer_contact_id: null,
      signed_file_id: null,
      contract_attributes: {},
    },
    // The schema is declared further down because it depends on values read from this form. That
    // works as long as this callback runs after the render has reached that line; calling it
    // during useForm itself would fail.
    customValidateCallback: (data) => validateSchema(data, schema),
    onSubmit: createContract,
  })
  const type = findType(useFormData<RecordId | undefined>('contract_type_id', form))
  const hasSigningMethod = useHasSigningMethod(type)
  const [chosenMethod, setChosenMethod] = useState<ContractCreationMethod>('GenerateContract')
  // Without a signing method the contract can only be uploaded, whatever the state says. With such
  // a type chosenMethod may still be 'GenerateContract' while method is 'UploadSignedContract'.
  const method = hasSigningMethod ? chosenMethod : 'UploadSignedContract'
  const schema = useContractFormSchema(type, 'create', method === 'UploadSignedContract')

  // without a file the contract is drawn up here
  function changeMethod(next: ContractCreationMethod) {
    // The file is dropped with every switch, so that one uploaded earlier isn't sent along with a
    // contract that is to be generated.
    setChosenMethod(next)
    form.setValue('signed_file_id', null)
  }
  useChange(type?.id, () => changeMethod('GenerateContract'))

  // the signer belongs to the client, also while its field isn't shown
  useChange(useFormData<RecordId | null | undefined>('client_id', form), () =>
    form.setValue('client_contract_signer_contact_id', null),
  )

  // A type is offered if it involves those already settled: with a worker given, a type between
  // Tenant and Client is left out. The callback is memoized because it also serves as the filter
  // of the select.
  const isOffered = useCallback(
    ({ parties }: ContractType) =>
      (!worker || parties.includes('Worker')) && (!client || parties.includes('Client')),
    [worker, client],
  )
  // This return has to stay below the hooks, which must run in the same order on each render. A
  // type given from outside skips the check.
  if (!contractType && !contractTypes.some(isOffered)) {
    return <NothingYetNotice resource="contractTypes" message={ofTypes('none')} label={ofTypes('add')} />
  }
  // Until a type is chosen only the type field and the submit button show, as the other sections
  // need its settings.
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="contract_type_id">
          {contractType ? (
            <ReadOnlyValue label={contractType.title} />
          ) : (
            <ResourceSelect resource="contractTypes" filter={isOffered} />
          )}
        </FormField>
      </FormSection>
      {type && (
        <Grid columns={1} lg={2} inline data-wide>
          <Flex vertical gap={2}>
            <ContractPartiesSection type={type} worker={worker} client={client} />
            {hasSigningMethod && type.parties.includes('Client') && <ContractSignerSection />}
            <AttributeSection
              attributes={type.model_attributes}
              name="contract_attributes"
              title={t('custom-fields')}
              icon="box-archive"
            />
          </Flex>
          <Flex vertical gap={2}>
            <ContractValiditySection type={type} />
            <ContractDocumentSection
              method={method}
              onChangeMethod={hasSigningMethod ? changeMethod : undefined}
            />
          </Flex>
        </Grid>
      )}
      <FormActions submit={{ icon: 'file-upload', label: t('submit') }} />
    </Form>
  )
}
