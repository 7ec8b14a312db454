/*
 * Edits an existing contract through the edit_contract action, using the same parties and validity
 * sections as the create form. The contract supplies both the initial values and the type, which
 * here can't change and therefore fixes the schema from the start.
 */
import { pick } from 'es-toolkit'
import { withoutEmptyLimits } from '@/blocks/contracts/form/contractSchema'
import { useContractFormSchema } from '@/blocks/contracts/form/useContractFormSchema'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import type { ContractFormData } from '@/domain/contracts/creation'
import type { Contract } from '@/domain/records/contracts'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormPanel } from '@/ui/forms/FormPanel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { ContractPartiesSection } from './ContractPartiesSection'
import { ContractValiditySection } from './ContractValiditySection'

/** Changes what a contract is about; its type, its file and who signs it are settled. */
export function EditContractForm({ contract }: { contract: Contract }) {
  const { t } = useI18n('components.contracts.contract-form')
  const { type, worker, client, location_ids, role_ids } = contract
  // Before sending, the data passes through withoutEmptyLimits, whereas the create form picks its
  // values by type.
  const editContract = useServerAction({
    action: 'edit_contract',
    prepareData: withoutEmptyLimits,
    deserialize: true,
    toastMessage: t('success.edit'),
  })
  // The contract_id tells the server which contract to change. Lists that are null on the record
  // become undefined, the form's way of saying that nothing was chosen, and the custom fields are
  // gathered under contract_attributes, where the attribute section looks for them.
  const form = useForm<ContractFormData>({
    initialData: {
      contract_id: contract.id,
      ...pick(contract, ['worker_id', 'client_id', 'placement_id', 'booking_id', 'job_id']),
      ...pick(contract, ['valid_from', 'valid_through']),
      location_ids: location_ids ?? undefined,
      role_ids: role_ids ?? undefined,
      contract_attributes: pickCustomFields(contract),
    },
    validation: useContractFormSchema(type, 'edit'),
    onSubmit: editContract,
  })
  // A worker or client the contract already has is read-only; one that is missing can still be
  // chosen if the type asks for it. Without a type, the parties and validity sections stay away.
  return (
    <FormPanel form={form}>
      <InfoMessage unimportant message={t('info.edit')} />
      <Grid columns={1} lg={2} inline data-wide>
        <Flex vertical gap={2}>
          <ContractPartiesSection type={type} worker={worker} client={client} />
          <AttributeSection
            attributes={type?.model_attributes}
            name="contract_attributes"
            title={t('custom-fields')}
            icon="box-archive"
          />
        </Flex>
        {type && <ContractValiditySection type={type} />}
      </Grid>
    </FormPanel>
  )
}
