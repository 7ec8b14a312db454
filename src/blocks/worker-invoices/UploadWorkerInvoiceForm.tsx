/*
 * Collects a worker's invoice file, its amounts and the declarations it covers, and sends them in
 * one server action. The form's values are the shared state: the file field decides whether the
 * rest is shown, the total amount feeds the VAT, the sum and the match notice, and the selection
 * in the table is synced into declaration_ids. Declarations are read for the worker and read again
 * when they change, after which ids that are no longer on offer are taken out of the field.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { addMonths } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import type { UploadedWorkerInvoice } from '@/domain/actions/invoices'
import { useIsSelfBilled } from '@/domain/finance/useSelfBillingSettings'
import type { Worker } from '@/domain/records/people'
import type { Declaration } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { SelectionFieldSync } from '@/shell/dataviews/selection/SelectionFieldSync'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { DateInput } from '@/ui/dates/DateInput'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { formatCurrency } from '@/ui/money'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { WorkerPicker } from '../workers/WorkerPicker'
import { SelfBillingDeclarationsList } from './SelfBillingDeclarationsList'
import { VatAmountInput } from './VatAmountInput'

export interface UploadWorkerInvoiceFormProps {
  worker: Worker
  onComplete: () => unknown
}

const namespace = 'modules.self-billing.upload'

/** The other fields only show once there is a file. */
const invoiceSchema = z.object({ file_id: z.number() })

/** An invoice that a worker sent, with the declarations that it is for. */
export function UploadWorkerInvoiceForm({ worker, onComplete }: UploadWorkerInvoiceFormProps) {
  // The action doesn't redirect; what happens after success is left to onComplete, whose result
  // isn't waited for.
  const { t } = useI18n(namespace)
  const createPayout = useServerAction({
    action: 'create_payout_for_uploaded_worker_invoice',
    redirectTo: null,
    onSuccess: () => void onComplete(),
  })
  const isSelfBilled = useIsSelfBilled(worker)
  // Made once, in the state's initializer, so that later renders hand the form the same object and
  // the invoice date stays that of the moment it was opened.
  const [initialData] = useState(
    (): UploadedWorkerInvoice => ({
      worker_id: worker.id,
      declaration_ids: [],
      invoice_date: toApiDate(new Date()),
      is_paid: false,
    }),
  )
  // The schema asks for nothing but a file, so an invoice can also be submitted with no
  // declarations selected.
  const form = useForm<UploadedWorkerInvoice>({
    initialData,
    validation: invoiceSchema,
    onSubmit: createPayout,
  })
  return (
    <Form form={form}>
      {isSelfBilled && (
        <Callout
          variant="warning"
          icon="exclamation-circle"
          title={t('worker-has-self-billing-enabled.title', { worker: getWorkerName(worker) })}
          message={t('worker-has-self-billing-enabled.message')}
        />
      )}
      <FormSection>
        <FormField name="worker_id">
          <WorkerPicker readOnly />
        </FormField>
        <FormField name="file_id" label={t('file')}>
          <SingleFileInput />
        </FormField>
        <OnceUploaded>
          <InvoiceFields />
        </OnceUploaded>
      </FormSection>
      <OnceUploaded>
        <FormSection title={t('declarations.title')} icon="list-check">
          <DeclarationsToLink worker={worker} />
        </FormSection>
      </OnceUploaded>
      <FormActions />
    </Form>
  )
}

/**
 * Used twice in the form, around the invoice fields and around the declarations. Without a file id
 * the children aren't mounted, so the declarations aren't read before there is a file.
 */
function OnceUploaded({ children }: { children: ReactNode }) {
  const [fileId] = useFieldValue<RecordId | null>('file_id')
  return fileId ? children : null
}

function InvoiceFields() {
  const { t, attr } = useI18n(namespace)
  return (
    <>
      <FormField name="invoice_number">
        <TextInput />
      </FormField>
      <FormField name="invoice_date">
        <DateInput />
      </FormField>
      <FieldRow>
        <FormField name="total_amount" label={t('total_amount')}>
          <CurrencyInput />
        </FormField>
        <FormField name="vat_amount" label={t('vat_amount')}>
          <VatAmountInput />
        </FormField>
        <FieldLayout label={attr('total_amount_including_vat')}>
          <TotalIncludingVat />
        </FieldLayout>
      </FieldRow>
      <FormField name="is_paid" label={attr('paid_at')}>
        <YesNoSelect noLabel={t('paid.no')} noIcon="inbox" no={{ color: 'info' }} yesLabel={t('paid.yes')} />
      </FormField>
    </>
  )
}

/**
 * The sum isn't a field of the form but follows from two others: a total of 200 with 42 VAT shows
 * 242. Without VAT the total stands alone, and without a total, or with 0, nothing is shown.
 */
function TotalIncludingVat() {
  const [total] = useFieldValue<Money | null>('total_amount')
  const [vat] = useFieldValue<Money | null>('vat_amount')
  return <ReadOnlyValue label={total ? formatCurrency(total + (vat ?? 0)) : undefined} />
}

/** How long ago the work of an invoice usually is at most. */
const recentMonths = 3

function DeclarationsToLink({ worker }: Pick<UploadWorkerInvoiceFormProps, 'worker'>) {
  const { t } = useI18n(namespace)
  const [total] = useFieldValue<Money | null>('total_amount')
  // Old work is hidden at first. This only affects what the table shows, not what is selected.
  const [hidesOld, setHidesOld] = useState(true)
  // Fixed when the list is first shown, so that rows don't change sides while someone is choosing.
  // Opened on 15 June, it is 15 March.
  const [cutOffDate] = useState(() => toApiDate(addMonths(new Date(), -recentMonths)))
  const {
    records: declarations,
    isFetching,
    error,
    refetch,
  } = useUpToDateApiQuery<Declaration>(
    `/compositions/declarations/declarations_to_link_with_uploaded_worker_invoice/${worker.id}`,
    { include: ['components', 'shift'] },
    ['declarations'],
    { isEdited: true },
  )
  // Only the setter is needed here, as the selection itself is written to the field by
  // SelectionFieldSync.
  const [, setSelectedIds] = useFieldValue<RecordId[]>('declaration_ids')
  // Runs after each new reading of the declarations. While there are none yet it does nothing, for
  // otherwise it would clear the field before knowing what is on offer. If all selected ids are
  // still there, the same array is returned, so that the value doesn't change for nothing. With 2
  // and 1 selected and only 1 left on offer, the field becomes just 1.
  useEffect(() => {
    if (!declarations) return
    const ids = new Set(declarations.map(({ id }) => id))
    // another invoice may have taken some of them
    setSelectedIds((selected) =>
      selected.every((id) => ids.has(id)) ? selected : selected.filter((id) => ids.has(id)),
    )
  }, [declarations, setSelectedIds])
  // Dates in the API's format sort as text, so they can be compared as such. Work on the cut-off
  // date itself isn't old, nor is work without a shift.
  const isOld = ({ shift }: Declaration) => Boolean(shift && shift.date < cutOffDate)
  // The loader and the failure only take the place of the list while there is nothing to show.
  // Once there are declarations, a new reading leaves them in place under a progress bar.
  if (!declarations) return isFetching ? <BlockLoader /> : <ReadFailure error={error} onRetry={refetch} />
  const oldCount = declarations.filter(isOld).length
  // The toggle only appears if there is something old to hide. The sync and the list both have to
  // be inside the provider, as they share its selection.
  return (
    <>
      {isFetching && <ProgressBar />}
      <Markdown source={t('declarations.intro')} />
      {oldCount > 0 && (
        <Toggle
          label={t('hide-old-declarations', { count: oldCount })}
          labelIcon="history"
          isChecked={hidesOld}
          onChange={setHidesOld}
        />
      )}
      <SelectionProvider>
        <SelectionFieldSync name="declaration_ids" />
        <SelfBillingDeclarationsList
          declarations={declarations}
          isShown={hidesOld ? (declaration) => !isOld(declaration) : undefined}
          invoiceAmount={total}
        />
      </SelectionProvider>
    </>
  )
}
