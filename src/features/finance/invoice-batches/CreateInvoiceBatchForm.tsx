/*
 * Lets staff choose an invoice method and a kind of payer, proposes the declared shifts and fees
 * that fit, and submits what stays selected. `CreateInvoiceBatchForm` reads the open work once and
 * owns the form; `InvoiceBatchFields` picks the method and warns of work that has none;
 * `FieldsOfMethod` combines method and payers into one target that filters shifts and fees alike.
 * The selected ids live in the form fields `shift_ids` and `fee_ids`, which the selections, the
 * submit button and the notice share. Nothing is proposed before a method is chosen and the work
 * has been read.
 */
import { useCallback, useMemo, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import type { InvoiceBatchRequest } from '@/domain/actions/invoiceBatches'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import { PayableBy } from '@/domain/finance/enums'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormFooter } from '@/ui/forms/FormFooter'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormFieldSetters } from '@/ui/forms/useFormFieldSetters'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NoMethodsNotice } from '../declared-selection/NoMethodsNotice'
import { ProposedIds } from '../declared-selection/ProposedIds'
import { findSettled } from '../declared-selection/shiftChoice'
import { UnderwayNotice } from '../declared-selection/UnderwayNotice'
import { FeesWithoutMethod } from './FeesWithoutMethod'
import { InvoiceBatchDeclarationsSelection } from './InvoiceBatchDeclarationsSelection'
import { InvoiceBatchFeesSelection } from './InvoiceBatchFeesSelection'
import { InvoiceBatchSubmitButton } from './InvoiceBatchSubmitButton'
import { countShiftsWithoutMethod, listFeesWithoutMethod, listInvoiceableFees } from './invoiceable'
import { useInvoiceableWork } from './useInvoiceableWork'

const texts = 'components.invoices.create-batch-form'

/**
 * Starts with nothing selected; the ids come in once a method is chosen.
 */
const initialData: InvoiceBatchRequest = { shift_ids: [], fee_ids: [], payable_by: 'Client' }

/** Makes invoices of declared work and fees: everything that can be, unless the user takes it out. */
export function CreateInvoiceBatchForm() {
  const { t } = useI18n(texts)
  // Read here, above the fields, because the action, the notice and the sections below all need
  // the same records and the same `refetch`.
  const work = useInvoiceableWork()
  const createBatch = useServerAction({
    action: 'create_invoice_batch',
    toastMessage: t('created'),
    // a fee that a colleague has deleted or invoiced meanwhile
    onOutdated: work.refetch,
    // The id of the new batch is only known from the answer, so the route is built from that.
    redirectTo: ({ raw }) => staffRoutes.administration.invoices.batches.show(raw.data.id),
  })
  const form = useForm<InvoiceBatchRequest>({
    initialData,
    onSubmit: createBatch,
    // Describes what the user agrees to: the settled declarations of the selected shifts, and each
    // selected fee with its amount. Fee 3 of 12 gives `[3, 12]`; once it costs 1200 the notice
    // differs and a waiting submit goes back to the user. Fees that aren't selected are left out,
    // so their changes hold nothing up. The double brackets keep each pair whole, as `flatMap`
    // takes one level away.
    notice: ({ shift_ids = [], fee_ids = [] }) => [
      findSettled(work.declarations, shift_ids),
      work.fees.flatMap(({ id, amount }) => (fee_ids.includes(id) ? [[id, amount]] : [])),
    ],
  })
  return (
    <FormPanel
      form={form}
      actions={
        <FormFooter padding={2}>
          <InvoiceBatchSubmitButton />
        </FormFooter>
      }
    >
      <InvoiceBatchFields work={work} />
    </FormPanel>
  )
}

/**
 * All hooks here come before the early return for a missing method, since React needs the same
 * hooks in the same order on each render.
 */
function InvoiceBatchFields({ work }: { work: ReturnType<typeof useInvoiceableWork> }) {
  const { t, attr } = useI18n(texts)
  const translateEnum = useTranslateEnum()
  const methods = useSyncResource('invoiceMethods')
  // The only method is chosen at once. This start value counts for the first render only: when a
  // colleague deletes one of two methods, the other isn't chosen by itself.
  const [methodId, setMethodId] = useState(methods.length === 1 ? methods[0]?.id : undefined)
  // Looked up again on each render, so a deleted method becomes undefined although `methodId`
  // still holds its id. That takes the fields below away and makes the change below clear the
  // proposal.
  const method = methods.find(({ id }) => id === methodId)
  // Sets both fields together, so no fees stay selected once the shifts are cleared, or the other
  // way round.
  const setProposal = useFormFieldSetters(['shift_ids', 'fee_ids'])
  // without its method, which a colleague may delete, nobody sees what was proposed
  useChange(method?.id, (id) => !id && setProposal({ shift_ids: [], fee_ids: [] }))
  const countWithoutMethod = useMemo(() => countShiftsWithoutMethod(work.declarations), [work.declarations])
  // Depends on the methods as well as the fees: a change to either can leave a fee stuck, or free
  // it.
  const stuckFees = useMemo(() => listFeesWithoutMethod(work.fees, methods), [work.fees, methods])
  // Is `false` when no shift lacks a method, which lets the `||` below fall through to the general
  // notice.
  const notice = countWithoutMethod > 0 && (
    <Callout
      icon="exclamation-triangle"
      variant="warning"
      title={t('without-method.title', { count: countWithoutMethod })}
      message={t('without-method.message')}
      actions={[
        {
          key: 'methods',
          icon: 'cogs',
          label: t('without-method.button'),
          uri: staffRoutes.settings('invoiceMethods').index,
          openLinkInNewTab: true,
        },
      ]}
    />
  )
  // Without any method there is nothing to choose. Shifts that wait for one give the more specific
  // warning; otherwise the user reads that there are no methods.
  if (!methods.length) return notice || <NoMethodsNotice texts={texts} methods="invoiceMethods" />
  return (
    <>
      <UnderwayNotice kind="invoiceBatches" texts={texts} onDone={work.refetch} />
      {notice}
      {stuckFees.length > 0 && <FeesWithoutMethod fees={stuckFees} {...work.feesQuery} />}
      <FormSection>
        <FieldLayout label={attr('invoice_method_id')}>
          <RadioCardSelect<RecordId>
            options={methods.map(({ id, title, adapter }) => ({
              value: id,
              title,
              body: translateEnum(InvoiceAdapter, adapter),
              icon: toIconName(InvoiceAdapter.enum[adapter].icon),
            }))}
            value={methodId}
            onChange={setMethodId}
          />
        </FieldLayout>
      </FormSection>
      {method && <FieldsOfMethod method={method} {...work} />}
    </>
  )
}

interface FieldsOfMethodProps extends ReturnType<typeof useInvoiceableWork> {
  method: InvoiceMethod
}

/**
 * It has no key of its own, so the payers and `addsFees` survive a switch to another method; they
 * start anew only after the method was gone. What remains in `work` is the state of reading:
 * `isRead`, `isFetching`, `error` and `refetch`.
 */
function FieldsOfMethod({ method, declarations, fees, feesQuery, ...work }: FieldsOfMethodProps) {
  const { t, attr } = useI18n(texts)
  const [payableBy, setPayableBy] = useFieldValue<InvoiceBatchRequest['payable_by']>('payable_by')
  // Kept outside the form fields: the payers narrow what is proposed by way of `target`.
  const [payerIds, setPayerIds] = useState<RecordId[]>([])
  // Turns true when someone starts to add a fee here and isn't set back. From then on `keepsPicks`
  // is off and new fees join the selection, even if only one of four was left.
  const [addsFees, setAddsFees] = useState(false)
  // One function for all renders, as `InvoiceBatchFeesSelection` asks of its `onCreate`.
  const handleCreateFee = useCallback(() => setAddsFees(true), [])
  // A new object only when the method or the payers change. `InvoiceBatchDeclarationsSelection`
  // filters its shifts again for each new target, and the fees below depend on it too.
  const target = useMemo(
    () => ({ invoice_method_id: method.id, payable_by: payableBy, payer_ids: payerIds }),
    [method.id, payableBy, payerIds],
  )
  // The adapter of the method decides this: without support for fees their section is hidden.
  const offersFees = Boolean(InvoiceAdapter.enum[method.adapter].supportsFees)
  // Empty rather than merely hidden without support for fees, so that `ProposedIds` gets no ids of
  // fees that nobody can see.
  const shownFees = useMemo(
    () => (offersFees ? listInvoiceableFees(fees, target) : []),
    [offersFees, fees, target],
  )

  // The ids belong to one kind of payer: client 7 and worker 7 are different records, so a switch
  // has to empty the filter.
  function handlePayerKind(next: InvoiceBatchRequest['payable_by']) {
    setPayableBy(next)
    setPayerIds([])
  }

  // The choice of payer stays in view while the work is being read; only what depends on the
  // records waits. A first read that has ended without success shows its error with a retry,
  // instead of a form that seems to have nothing to invoice.
  return (
    <>
      <FormSection>
        <FieldLayout label={attr('payable_by')}>
          <EnumRadioCardSelect
            enumeration={PayableBy}
            only={['Client', 'Worker']}
            value={payableBy}
            onChange={handlePayerKind}
          />
        </FieldLayout>
        <FieldLayout label={attr(payableBy === 'Client' ? 'client_ids' : 'worker_ids')} optional>
          <ResourceSelect<RecordId[], 'clients' | 'workers'>
            key={payableBy}
            multiple
            icon="filter"
            resource={payableBy === 'Client' ? 'clients' : 'workers'}
            value={payerIds}
            onChange={setPayerIds}
          />
        </FieldLayout>
      </FormSection>
      {!work.isRead ? (
        work.isFetching ? (
          <BlockLoader message={t('loading-declarations')} />
        ) : (
          <ReadFailure error={work.error} onRetry={work.refetch} />
        )
      ) : (
        <>
          {/* a fee of a colleague doesn't join a few that were picked by hand, one that is added here does */}
          <ProposedIds
            name="fee_ids"
            ids={shownFees.map(({ id }) => id)}
            choice={target}
            keepsPicks={!addsFees}
          />
          <FormSection title={t('sections.declarations')} icon="calendar">
            <InvoiceBatchDeclarationsSelection name="shift_ids" declarations={declarations} target={target} />
          </FormSection>
          {offersFees && (
            <FormSection title={t('sections.fees')} icon={modelIcons.fee.icon}>
              <InvoiceBatchFeesSelection
                name="fee_ids"
                fees={shownFees}
                payable_by={payableBy}
                onCreate={handleCreateFee}
                {...feesQuery}
              />
            </FormSection>
          )}
        </>
      )}
    </>
  )
}
