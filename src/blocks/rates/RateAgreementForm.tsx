import { mapValues, partition, pick } from 'es-toolkit'
import { type ReactNode, useMemo, useState } from 'react'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { isClientRateFixed } from '@/domain/rates/client/baseRate'
import { RateAgreementRateFields } from '@/domain/rates/fields/RateAgreementRateFields'
import { getMomentOfRateCalculation } from '@/domain/rates/rules/ruleChoice'
import { findById } from '@/domain/rates/worker/agreements'
import type { VatRate } from '@/domain/records/enumKeys'
import type { ClientRateAgreement, WorkerRateAgreement } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { isBookedShift } from '@/domain/shifts/rules'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { OptionalField } from '@/ui/inputs/OptionalField'
import { DeclarableExpensesField } from '../expenses/DeclarableExpensesField'
import { AgreementPartyFields } from './AgreementPartyFields'
import { AgreementValidityFields } from './AgreementValidityFields'
import { BookedRatesNotice } from './BookedRatesNotice'
import { buildRateAgreementSchema } from './rateAgreementSchema'
import {
  getUsualModelType,
  type RateAgreementModelType,
  type RateAgreementRecord,
  type RatesContext,
} from './useRateAgreements'

interface RateAgreementFormProps extends RatesContext {
  /** By default what the client pays, where there is a client or a location. */
  modelType?: RateAgreementModelType
  /** The one that is edited. */
  model?: RateAgreementRecord
  onSuccess?: () => unknown
}

type AgreementFields = Partial<Omit<WorkerRateAgreement & ClientRateAgreement, 'rate'>> & {
  rate: Partial<RateAgreement>
}

const sharedFields = ['rate', 'valid_from', 'valid_through'] as const

/** What a worker earns, or a client pays, in certain cases. */
export function RateAgreementForm({
  modelType: givenType,
  model,
  onSuccess,
  ...context
}: RateAgreementFormProps) {
  const { t } = useI18n('modules.rates.agreement-form')
  const modelType = (model && getModelType(model)) ?? givenType ?? getUsualModelType(context)
  const isOfWorker = modelType === 'WorkerRateAgreement'
  const party = isOfWorker ? 'worker_id' : 'client_id'
  const saveAgreement = useSaveResource<AgreementFields>({
    resource: isOfWorker ? 'worker_rate_agreements' : 'client_rate_agreements',
    model,
    prepareData: ({ rate, ...fields }) => ({ ...fields, rate: withoutEmptyRestrictions(rate) }),
    onSuccess: () => onSuccess?.(),
  })
  const initialData = useInitialAgreement(modelType, model, context)
  const form = useForm<AgreementFields>({
    initialData,
    validation: buildRateAgreementSchema(modelType),
    onSubmit: saveAgreement,
  })
  return (
    <Form form={form}>
      <FormSection>
        <AgreementPartyFields modelType={modelType} worker={context.worker} client={context.client} />
        <AgreementValidityFields modelType={modelType} />
        {model && <LaterStartNotice agreement={model} />}
      </FormSection>
      <RateFields modelType={modelType}>
        {isOfWorker && <NoSurchargesNotice />}
        {model && <ReachesBookedNotice party={party} agreement={model} />}
      </RateFields>
      <BookedShiftsSection party={party} agreement={model} />
      {!isOfWorker && (
        <FormSection title={t('declaration-settings.title')} icon="car-building">
          <OptionalField
            name="declaration_settings"
            toggleLabel={t('declaration-settings.toggle')}
            // with nothing, what the margin formula allows could be declared
            initialValue={initialData.declaration_settings ?? { declarable_expenses: [] }}
            hideLabel
          >
            <DeclarableExpensesField name="declaration_settings" context="ClientRateAgreement" />
          </OptionalField>
        </FormSection>
      )}
      <FormActions />
    </Form>
  )
}

const getModelType = (model: RateAgreementRecord): RateAgreementModelType =>
  'worker_id' in model ? 'WorkerRateAgreement' : 'ClientRateAgreement'

/** An agreement for no one in particular is for everyone: an empty list would fit no one. */
const withoutEmptyRestrictions = (rate: Partial<RateAgreement>) =>
  mapValues(rate, (value) => (Array.isArray(value) && !value.length ? null : value))

const readAgreement = (model: RateAgreementRecord): AgreementFields =>
  'worker_id' in model
    ? pick(model, ['worker_id', 'payout_method_id', ...sharedFields])
    : pick(model, ['client_id', 'declaration_settings', ...sharedFields])

function useInitialAgreement(
  modelType: RateAgreementModelType,
  model: RateAgreementRecord | undefined,
  { client, location, worker }: RatesContext,
): AgreementFields {
  const payoutMethods = useSyncResource('payoutMethods')
  const [onlyMethod] = payoutMethods.length === 1 ? payoutMethods : []
  const [newAgreement] = useState((): AgreementFields => {
    const locationIds = compact([location?.id])
    if (modelType === 'WorkerRateAgreement') {
      return {
        worker_id: worker?.id,
        payout_method_id: onlyMethod?.id,
        rate: { client_ids: compact([client?.id]), location_ids: locationIds },
      }
    }
    return {
      client_id: client?.id ?? location?.client_id,
      rate: {
        location_ids: locationIds,
        worker_ids: compact([worker?.id]),
        vat_is_included: false,
        apply_worker_rate_surcharges: 'All',
      },
    }
  })
  return useMemo(() => (model ? readAgreement(model) : newAgreement), [model, newAgreement])
}

const costsMoney = { icon: 'exclamation-triangle', iconColor: 'attention' } as const

/** A raise typed over the old rate, with a first day, leaves the days before it without an agreement. */
function LaterStartNotice({ agreement }: { agreement: RateAgreementRecord }) {
  const t = useBundleTranslator('modules.rates')
  const { formatDate } = useLocale()
  const today = useToday()
  const from = useFormData<ApiDate | null | undefined>('valid_from')
  if (!from || from <= today || from <= (agreement.valid_from ?? '')) return null
  const hasOwnExpenses = 'declaration_settings' in agreement && Boolean(agreement.declaration_settings)
  const message = t(hasOwnExpenses ? 'later-start-expenses' : 'later-start', { date: formatDate(from) })
  return <InfoMessage {...costsMoney} message={message} />
}

/** Surcharges of a house with scales are for who is paid by those: a raise to another rate can cost more than it gives. */
function NoSurchargesNotice() {
  const t = useBundleTranslator('modules.rates')
  const type = useFormData<RateAgreement['type']>('rate.type')
  const payoutMethod = useSyncModel('payoutMethods', useFormData<RecordId | null>('payout_method_id'))
  const houses = useSyncResource('salaryHouses').filter(
    ({ target, labor_relation }) =>
      target === 'WorkerRate' && labor_relation === payoutMethod?.labor_relation,
  )
  const hasSurcharges = houses.some(({ versions }) => versions.some(({ surcharges }) => surcharges?.length))
  const areForScales = houses.every(({ rate_type }) => rate_type === 'Scales')
  if (type === 'SalaryHouse' || !hasSurcharges || !areForScales) return null
  return <InfoMessage {...costsMoney} message={t('no-surcharges')} />
}

interface BookedShiftsProps {
  party: 'worker_id' | 'client_id'
  agreement?: RateAgreementRecord
}

/** The shifts that keep the rate they were booked at, and whether there are others, which follow what is agreed. */
function useBookedShifts({ party, agreement }: BookedShiftsProps) {
  const id = useFormData<RecordId | null | undefined>(party)
  const marginFormulas = useSyncResource('marginFormulas')
  const costComponents = useSyncResource('costComponents')
  /** Some clients pay what follows from the worker's rate. */
  const hasAgreedRate = ({ margin_formula_id }: Shift) =>
    party === 'worker_id' || findById(marginFormulas, margin_formula_id)?.source_rate === 'ClientRate'
  /** What a formula adds goes on top of the agreement as it is. */
  const followsAgreement = (shift: Shift) => {
    const formula = findById(marginFormulas, shift.margin_formula_id)
    return party === 'client_id' && !!formula && isClientRateFixed(formula, shift, costComponents)
  }
  const booked = useSyncResource('shifts').filter((shift) => isBookedShift(shift) && shift[party] === id)
  const [following, others] = partition(booked, followsAgreement)
  return {
    shifts: others.filter(hasAgreedRate),
    isFollowed: following.some((shift) => !agreement || shift.client_rate_agreement_id === agreement.id),
  }
}

/** A raise is a new agreement as often as a changed one. Most of the shifts that are booked don't follow either. */
function BookedShiftsSection(props: BookedShiftsProps) {
  const t = useBundleTranslator('modules.rates')
  const { shifts, isFollowed } = useBookedShifts(props)
  // calculated anew, a price that was set at creation stays as it is
  const canFollow = shifts.some(
    (shift) => shift.status === 'Booked' && getMomentOfRateCalculation(shift) === 'Booking',
  )
  if (!canFollow && !isFollowed) return null
  return (
    <FormSection transparent>
      {isFollowed && <InfoMessage {...costsMoney} message={t('booked-follow')} />}
      {canFollow && <BookedRatesNotice besideOthers={isFollowed} />}
    </FormSection>
  )
}

/** Shifts keep the rate they were booked at, but not the VAT or the surcharges that go with it. */
function ReachesBookedNotice(props: Required<BookedShiftsProps>) {
  const t = useBundleTranslator('modules.rates')
  const { shifts, isFollowed } = useBookedShifts(props)
  const changesSurcharges = useHasOtherSurcharges(props.agreement)
  const getsOtherVatRate = useVatRateChange(props.agreement)
  // a correction prices all hours of a shift anew, but keeps their VAT
  const reachesInvoices = changesSurcharges && shifts.some((shift) => isSurchargedBy(shift, props.agreement))
  const reachesBooked = shifts.some((shift) => shift.status === 'Booked' && getsOtherVatRate(shift))
  if (!reachesInvoices && !reachesBooked) return null
  const message = t(reachesInvoices ? 'booked-and-invoiced-too' : 'booked-too')
  // the card on what follows the agreement gives the same advice
  return <InfoMessage {...costsMoney} unimportant={isFollowed} message={message} />
}

/** Whether the client is to pay other surcharges of the worker than by the agreement as it is. */
function useHasOtherSurcharges(agreement: RateAgreementRecord): boolean {
  const applied = useFormData<RateAgreement['apply_worker_rate_surcharges']>(
    'rate.apply_worker_rate_surcharges',
  )
  return (applied ?? 'All') !== (agreement.rate.apply_worker_rate_surcharges ?? 'All')
}

/** Whether the client pays the worker's surcharges, as the agreement says. */
const isSurchargedBy = (shift: Shift, agreement: RateAgreementRecord): boolean =>
  shift.client_rate_agreement_id === agreement.id && !shift.client_salary_house_id

/** Tells whether a booked shift gets another VAT rate: the one that is agreed goes before its own. */
function useVatRateChange(agreement: RateAgreementRecord): (shift: Shift) => boolean {
  const vatRate = useFormData<VatRate | null | undefined>('rate.vat_rate')
  const payoutMethodId = useFormData<RecordId | null | undefined>('payout_method_id')
  return ({ worker_rate_agreement_id, payout_method_id, worker_vat_rate: ownRate }) =>
    worker_rate_agreement_id === agreement.id &&
    payout_method_id === payoutMethodId &&
    (vatRate ?? ownRate) !== (agreement.rate.vat_rate ?? ownRate)
}

/** Which rates are possible follows from how the worker is paid. */
function RateFields({ modelType, children }: { modelType: RateAgreementModelType; children?: ReactNode }) {
  const [payoutMethodId] = useFieldValue<RecordId | null>('payout_method_id')
  const payoutMethod = useSyncModel('payoutMethods', payoutMethodId)
  return (
    <RateAgreementRateFields name="rate" modelType={modelType} payoutMethod={payoutMethod}>
      {children}
    </RateAgreementRateFields>
  )
}
