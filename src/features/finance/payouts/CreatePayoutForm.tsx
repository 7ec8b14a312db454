/*
 * Creates a payout for approved hours. Payable declarations are read once in the form and grouped
 * into shifts, which the method and then the user's filters narrow down to what can be selected.
 * The method and the selected shift ids live in the form's fields, through which the parts below
 * share them, and submitting sends them to the server and opens the new payout. Without any payout
 * method, a notice takes the place of the fields.
 */
import { countBy } from 'es-toolkit'
import { useMemo, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { getRecordTitle } from '@/core/titles/recordTitle'
import type { PayoutRequest } from '@/domain/actions/payouts'
import { groupDeclarationsByShift } from '@/domain/declarations/declaredShifts'
import { PayoutAdapter } from '@/domain/enums/adapters'
import { LaborRelation } from '@/domain/enums/people'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { FormFooter } from '@/ui/forms/FormFooter'
import { FormSection } from '@/ui/forms/FormSection'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { toIconName } from '@/ui/icons/toIconName'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { DeclaredShiftsSelection } from '../declared-selection/DeclaredShiftsSelection'
import { NoMethodsNotice } from '../declared-selection/NoMethodsNotice'
import { ShiftChoiceFields } from '../declared-selection/ShiftChoiceFields'
import { canBeSettled, findSettled } from '../declared-selection/shiftChoice'
import { UnderwayNotice } from '../declared-selection/UnderwayNotice'
import { useShiftChoice } from '../declared-selection/useShiftChoice'

const texts = 'components.payouts.create-payout-form'

const withLines = { include: ['components', 'shift'] }
/**
 * One constant array, so that the memo below doesn't see a new value on each render while there
 * are no records.
 */
const noDeclarations: Declaration[] = []

/** Pays workers for their approved hours: all that one method can pay, unless the user takes it out. */
export function CreatePayoutForm() {
  const { t } = useI18n(texts)
  const methods = useSyncResource('payoutMethods')
  const work = usePayableWork()
  // Evaluated on the first render only. A single method is filled in beforehand; with none or
  // several the field starts out undefined, and methods that come in later don't change it.
  const [initialData] = useState(() => ({
    payout_method_id: methods.length === 1 ? methods[0]?.id : undefined,
    shift_ids: [],
  }))
  const createPayout = useServerAction({
    action: 'create_payout',
    toastMessage: t('created'),
    // a colleague has paid or deleted some of it meanwhile
    onOutdated: work.refetch,
    redirectTo: ({ raw }) => staffRoutes.administration.payouts.show(raw.data.id),
  })
  const form = useForm<PayoutRequest>({
    initialData,
    onSubmit: createPayout,
    // Compares the selection with the records as they are now, so shifts that a refetch shows to
    // be settled can be pointed out. Both can be missing early on, hence the empty defaults.
    notice: ({ shift_ids = [] }) => findSettled(work.records ?? [], shift_ids),
  })
  return (
    <Form form={form}>
      {methods.length ? (
        <PayoutFields {...work} />
      ) : (
        <NoMethodsNotice texts={texts} methods="payoutMethods" />
      )}
    </Form>
  )
}

/**
 * Called once, in the form, because the outdated handler and the fields must work with the same
 * records and refetch.
 */
const usePayableWork = () =>
  useUpToDateApiQuery<Declaration>('/compositions/declarations/payable_declarations', withLines, [
    'declarations',
    'shifts',
  ])

function PayoutFields({ records, isFresh, isFetching, error, refetch }: ReturnType<typeof usePayableWork>) {
  const { t } = useI18n(texts)
  const [methodId] = useFieldValue<RecordId | undefined>('payout_method_id')
  // Grouping comes first, since whether something can be settled is judged for a shift with all
  // its declarations, not for a single declaration.
  const payable = useMemo(
    () => groupDeclarationsByShift(records ?? noDeclarations).filter(canBeSettled),
    [records],
  )
  // The first check matters while no method is chosen: a shift with an undefined method would
  // otherwise equal the undefined field and be offered for payment.
  const ofMethod = useMemo(
    () => payable.filter(({ payout_method_id }) => payout_method_id && payout_method_id === methodId),
    [payable, methodId],
  )
  const { choice, chosen, fields } = useShiftChoice(ofMethod)
  // Records that aren't fresh do feed the counts per method but can't be selected: the selection,
  // with the submit button inside it, waits for a fresh read. The method is part of the choice
  // next to the filters, so switching methods counts as a new choice.
  return (
    <>
      <UnderwayNotice kind="payouts" texts={texts} onDone={refetch} />
      <FormSection>
        <PayoutMethodField shifts={records && payable} />
      </FormSection>
      <FormSection title={t('sections.filter')} icon="calendar">
        {!isFresh ? (
          isFetching ? (
            <BlockLoader message={t('loading-declarations')} />
          ) : (
            <ReadFailure error={error} onRetry={refetch} />
          )
        ) : payable.length ? (
          <ShiftChoiceFields {...fields} />
        ) : (
          <NoContent message={t('no-declarations')} />
        )}
      </FormSection>
      {isFresh && (
        <DeclaredShiftsSelection name="shift_ids" shifts={chosen} choice={[methodId, choice]}>
          <FormFooter>
            <PayoutSubmitButton />
          </FormFooter>
        </DeclaredShiftsSelection>
      )}
    </>
  )
}

/** Each method with the number of shifts that it can pay, once they are known. */
function PayoutMethodField({ shifts }: { shifts: readonly Shift[] | undefined }) {
  const translateEnum = useTranslateEnum()
  const { locale } = useLocale()
  const methods = useSyncResource('payoutMethods')
  // Shifts without a method are counted under 0. Methods 4, 4 and null give 2 for key 4 and 1 for
  // key 0, which shows up only if a method has that id.
  const counts = useMemo(
    () => shifts && countBy(shifts, ({ payout_method_id }) => payout_method_id ?? 0),
    [shifts],
  )
  const options = methods.map((method): SelectOption => {
    const { id, adapter, labor_relation } = method
    const { icon, color } = PayoutAdapter.enum[adapter]
    // Undefined counts mean that the shifts aren't read yet, so no number is given; once they are,
    // a method that is absent from the counts gets 0.
    return {
      value: id,
      label: getRecordTitle(method, locale),
      count: counts && (counts[id] ?? 0),
      meta: [
        { key: 'adapter', icon: toIconName(icon), color, label: translateEnum(PayoutAdapter, adapter) },
        {
          key: 'relation',
          icon: toIconName(LaborRelation.enum[labor_relation].icon),
          label: translateEnum(LaborRelation, labor_relation),
        },
      ],
    }
  })
  return (
    <FormField name="payout_method_id">
      <Select options={options} />
    </FormField>
  )
}

function PayoutSubmitButton() {
  const { t } = useI18n(texts)
  // Takes the length straight from the field's value; an undefined field falls back to an empty
  // list and so to 0.
  const [{ length: count } = []] = useFieldValue<RecordId[] | undefined>('shift_ids')
  // With nothing selected the button is disabled. Otherwise the prop is left out altogether rather
  // than passed as false, which leaves the matter to the button itself.
  return <SubmitButton icon="play" label={t('submit', { count })} {...(!count && { disabled: true })} />
}
