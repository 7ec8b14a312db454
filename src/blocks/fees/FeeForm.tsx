/*
 * Edits a fee, or makes a new one, for a payer that is either a worker or a client. The starting
 * data settles which of the two it is, and from that follow the payer select and the way locations
 * are narrowed. The fields below share their values through the surrounding form, so the client,
 * the location and the read-only amount react to one another without props. One price function
 * serves both the amount on screen and the amount sent with an edited fee.
 */
import { omit } from 'es-toolkit'
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { toModelClass } from '@/domain/documents/modelClass'
import { FeeCategory } from '@/domain/finance/enums'
import { roundToCents } from '@/domain/rates/money'
import type { Fee } from '@/domain/records/finance'
import type { Client, Worker } from '@/domain/records/people'
import type { Money, RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useClientWithLocation } from '@/domain/select/useClientWithLocation'
import { useDataContextOptional } from '@/shell/dataviews/dataContext'
import { DateInput } from '@/ui/dates/DateInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { formatCurrency } from '@/ui/money'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { EnumSelect } from '@/ui/select/EnumSelect'

export interface FeeFormProps {
  /** The one that is edited. */
  fee?: Fee
  /** Who pays a new fee; without either, who does is still to be chosen. */
  worker?: Pick<Worker, 'id'>
  client?: Pick<Client, 'id'>
  /** Whether a worker is to be chosen, and not a client. */
  isForWorker?: boolean
  onSuccess?: () => unknown
}

/**
 * Partial because a new fee starts with few fields filled; the schema below decides what must be
 * there on submit.
 */
type FeeFields = Partial<Fee>

/**
 * A payer, category, method, quantity and price are required, and a title of spaces fails because
 * it is trimmed before its length is checked. The location, role, cost center, date and
 * description are not checked here.
 */
const feeSchema = z.object({
  payable_by_id: z.number(),
  category: FeeCategory.schema,
  invoice_method_id: z.number(),
  title: z.string().trim().min(1),
  quantity: z.number(),
  amount_per_unit: z.number(),
})

/**
 * Gives null until both numbers are there, which keeps NaN out of the display and the request. The
 * check is on the type and not on truthiness, so a quantity of 0 gives a price of 0 and not null.
 * For example, 3 times 17.5 gives 52.5, and 2 times 0.1255 is 0.251, which rounds to 0.25.
 */
const priceFee = ({ quantity, amount_per_unit }: FeeFields): Money | null =>
  typeof quantity === 'number' && typeof amount_per_unit === 'number'
    ? roundToCents(quantity * amount_per_unit)
    : null

/** Its amount is still the old one. Whether it was invoiced meanwhile is for the platform to say. */
const prepareEditedFee = (fee: FeeFields) => ({
  ...omit(fee, ['invoice_batch_id', 'invoice_id']),
  amount: priceFee(fee),
})

/** An amount that a client or worker pays beside the hours. */
export function FeeForm({ onSuccess, ...start }: FeeFormProps) {
  const { fee } = start
  const { t } = useI18n('modules.fees.form')
  const ofMethods = useBundleTranslator('components.invoices.create-batch-form.no-methods')
  const hasMethods = useSyncResource('invoiceMethods').length > 0
  const initialData = useInitialFee(start)
  // Read from the starting data and not from the prop, because a fee that is edited brings its own
  // kind of payer and needs no isForWorker from the caller.
  const isForWorker = initialData.payable_by_type === toModelClass('Worker')
  const saveFee = useSaveResource<FeeFields>({
    resource: 'fees',
    model: fee,
    // A new fee is sent without an amount of its own; an edited one carries the old amount in its
    // data, which has to be replaced by one that fits the quantity and price now entered.
    prepareData: (data) => (fee ? prepareEditedFee(data) : data),
    refetch: useDataContextOptional()?.refetch,
    redirectTo: null,
    // Wrapped so that the caller's function gets no arguments from the save.
    onSuccess: () => onSuccess?.(),
  })
  const form = useForm<FeeFields>({ initialData, validation: feeSchema, onSubmit: saveFee })
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="payable_by_id">
          {isForWorker ? <ResourceSelect resource="workers" /> : <PayingClientSelect />}
        </FormField>
        <FormField name="category">
          <EnumSelect enumeration={FeeCategory} />
        </FormField>
        <FormField name="invoice_method_id">
          <ResourceSelect resource="invoiceMethods" />
        </FormField>
        {!hasMethods && (
          <NothingYetNotice
            resource="invoiceMethods"
            message={ofMethods('title')}
            label={ofMethods('button')}
          />
        )}
        <FormField name="title">
          <TextInput />
        </FormField>
        <FormField name="description" optional>
          <TextArea />
        </FormField>
        <FieldRow>
          <FormField name="quantity">
            <NumberInput />
          </FormField>
          <FormField name="amount_per_unit">
            <CurrencyInput precision={4} />
          </FormField>
          <FeeAmount />
        </FieldRow>
      </FormSection>
      <FormSection title={t('related-models.title')} icon="link">
        <Markdown source={t('related-models.intro')} />
        <FormField name="location_id" optional={isForWorker}>
          <FeeLocationSelect isForWorker={isForWorker} />
        </FormField>
        <FormField name="role_id" optional>
          <ResourceSelect resource="roles" nullable keepsFirst />
        </FormField>
        <FormField name="cost_center" optional>
          <TextInput />
        </FormField>
        <FormField name="date" optional>
          <DateInput nullable />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * Where isForWorker is left out, a given worker makes it true. A list where workers pay can set it
 * without naming one: the type is then Worker and payable_by_id stays undefined, so the schema
 * holds the form back until someone is chosen.
 */
function useInitialFee({
  fee,
  worker,
  client,
  isForWorker = Boolean(worker),
}: Omit<FeeFormProps, 'onSuccess'>): FeeFields {
  const invoiceMethods = useSyncResource('invoiceMethods')
  // Filled in beforehand just when there is exactly one method. With none or several, onlyMethod
  // is undefined and the user has to choose.
  const [onlyMethod] = invoiceMethods.length === 1 ? invoiceMethods : []
  // Keeps the same object between renders until a dependency changes. The comparison is by
  // identity, so a caller that builds a new worker or client object on each render gets new
  // starting data each time, while a fresher fee object brings its newer values in.
  return useMemo(
    () =>
      fee
        ? modelToFormData(fee)
        : {
            payable_by_type: toModelClass(isForWorker ? 'Worker' : 'Client'),
            payable_by_id: (worker ?? client)?.id,
            invoice_method_id: onlyMethod?.id,
            vat_rate: 'High',
            quantity: 1,
          },
    [fee, worker, client, isForWorker, onlyMethod],
  )
}

/**
 * Changes the client and the location through one hook, since a location belongs to one client:
 * after a switch to another client the location chosen earlier must not stay behind.
 */
function PayingClientSelect() {
  const [clientId, changeClient] = useClientWithLocation('payable_by_id', 'location_id', null)
  return <ResourceSelect name="payable_by_id" resource="clients" value={clientId} onChange={changeClient} />
}

function FeeLocationSelect({ isForWorker }: { isForWorker: boolean }) {
  // For a worker the payer's id is a worker's id. Passed on as clientId it would be matched
  // against clients, so in that case no client is given.
  const [payerId] = useFieldValue<RecordId | undefined>('payable_by_id')
  return <LocationSelect nullable clientId={isForWorker ? undefined : payerId} />
}

/**
 * Reads both fields itself, so it has to be rendered inside the form. The amount is not a form
 * field: it is worked out anew from what is typed, and stays empty while the quantity or the price
 * is missing.
 */
function FeeAmount() {
  const { attr } = useI18n()
  const [quantity] = useFieldValue<number | undefined>('quantity')
  const [amount_per_unit] = useFieldValue<Money | undefined>('amount_per_unit')
  return (
    <FieldLayout label={attr('amount')}>
      <ReadOnlyValue label={formatCurrency(priceFee({ quantity, amount_per_unit }))} />
    </FieldLayout>
  )
}
