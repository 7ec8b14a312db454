/*
 * Asks for the contact who signs on behalf of the chosen client, and offers to remember that
 * contact. It follows the form's client and signer fields and clears neither; the create form
 * resets the signer when the client changes.
 */
import { ContractSignerSelect } from '@/blocks/contracts/form/ContractSignerSelect'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { Toggle } from '@/ui/inputs/choices/Toggle'

/** Who signs for the client of the form around it, this time or from now on. */
export function ContractSignerSection() {
  const { word } = useI18n()
  const [clientId] = useFieldValue<RecordId | null | undefined>('client_id')
  const [signerId] = useFieldValue<RecordId | null>('client_contract_signer_contact_id')
  // Contacts are chosen per client, so without a client there is nothing to show.
  if (!clientId) return null
  return (
    <FormSection title={word('contacts')} icon="user">
      <FormField name="client_contract_signer_contact_id">
        <ContractSignerSelect clientId={clientId} nullable />
      </FormField>
      {signerId && <Toggle name="save_client_contract_signer_contact_id" label={word('remember')} />}
    </FormSection>
  )
}
