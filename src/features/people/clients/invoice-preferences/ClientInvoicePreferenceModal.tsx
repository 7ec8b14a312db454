/*
 * Shows a form in a modal that makes or edits one invoice preference of a client under one invoice
 * method. A given model decides between the two: it supplies the starting values and is passed on
 * to useSaveResource, while a new preference starts from the method's defaults. Saving closes the
 * modal through onClose.
 */
import { pick } from 'es-toolkit'
import { InvoicePreferenceFields } from '@/blocks/invoices/InvoicePreferenceFields'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useI18n } from '@/core/i18n/useI18n'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { Client, ClientInvoicePreference } from '@/domain/records/people'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

interface ClientInvoicePreferenceModalProps {
  client: Client
  invoiceMethod: InvoiceMethod
  /** The one that is edited; without it a new one is made. */
  model?: ClientInvoicePreference
  /**
   * Called after a successful save as well as when the modal is dismissed, so it must not assume
   * that something was saved.
   */
  onClose: () => void
}

/**
 * The groupings are partial as well, because a new preference starts from the method's defaults
 * and these may be absent.
 */
type PreferenceFields = Omit<Partial<ClientInvoicePreference>, 'preferences'> & {
  preferences?: Partial<ClientInvoicePreference['preferences']>
}

/** How a client is invoiced, for all its work or that at some locations or in some roles. */
export function ClientInvoicePreferenceModal({
  client,
  invoiceMethod,
  model,
  onClose,
}: ClientInvoicePreferenceModalProps) {
  const { t } = useI18n('components.clients.invoice-preferences')
  // An existing preference brings along just the listed keys, so its sort_order is not part of the
  // form. A new one gets a copy of the defaults, and spreading absent defaults gives an empty
  // object. It has no location_ids or role_ids yet, so it holds for all the client's work unless
  // the user limits it.
  const initialData: PreferenceFields = model
    ? pick(model, ['id', 'client_id', 'invoice_method_id', 'location_ids', 'role_ids', 'preferences'])
    : {
        client_id: client.id,
        invoice_method_id: invoiceMethod.id,
        preferences: { ...invoiceMethod.default_preferences_client },
      }
  const savePreference = useSaveResource<PreferenceFields>({
    resource: 'client_invoice_preferences',
    model,
    onSuccess: onClose,
  })
  // The initial data is derived from the model at each render, so a changed model reaches the form
  // while it is open.
  const form = useForm<PreferenceFields>({ initialData, onSubmit: savePreference })
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t(model ? 'title-edit' : 'title-create')} icon="cogs">
        <Form form={form}>
          <FormSection transparent>
            <FormField name="client_id">
              <ReadOnlyValue label={client.name} />
            </FormField>
            <FormField name="location_ids" optional>
              <LocationSelect clientId={client.id} multiple />
            </FormField>
            <FormField name="role_ids" optional>
              <ResourceSelect resource="roles" multiple />
            </FormField>
            <FormSection sub name="preferences">
              <InvoicePreferenceFields
                enableGroupingPreferences={
                  InvoiceAdapter.enum[invoiceMethod.adapter]?.enableGroupingPreferences
                }
                alwaysGroupByLocation
              />
            </FormSection>
          </FormSection>
          <FormActions />
        </Form>
      </Window>
    </Modal>
  )
}
