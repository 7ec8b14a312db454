import { useMemo, useRef, useState } from 'react'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { useOnOpen } from '@/core/util/useOnOpen'
import type { DeclareShiftsInPlacementRequest } from '@/domain/actions/declarations'
import { joinCostComponents } from '@/domain/declarations/expenses'
import { buildPlacementDay } from '@/domain/declarations/placementDays'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, RecordId } from '@/domain/records/values'
import { arrangeByDates } from '@/ui/forms/arrangeByDates'
import { useWatchFields } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormPanel } from '@/ui/forms/FormPanel'
import { tellRefusedRow } from '@/ui/forms/recordRows'
import { useFollowFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { useWayBack } from '@/ui/overlays/pageLeave'
import { Box } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { StepIndicatorPanel } from '@/ui/wizard/StepIndicatorPanel'
import { useExpensePlaces } from '../useExpensePlaces'
import { PlacementDeclarationConfirmStep } from './PlacementDeclarationConfirmStep'
import { PlacementDeclarationDatesStep } from './PlacementDeclarationDatesStep'
import { PlacementDeclarationTimesStep } from './PlacementDeclarationTimesStep'
import { usePlacementDraft } from './usePlacementDraft'
import { usePlacementLocations } from './usePlacementLocations'

interface DeclareShiftsInPlacementFormProps
  extends Pick<ServerActionOptions<'declare_shifts_in_placement'>, 'redirectTo'> {
  placement: Placement
}

const texts = 'modules.placements.declare'

/** Declares days that nobody had planned, in a placement that allows it. */
export function DeclareShiftsInPlacementForm(props: DeclareShiftsInPlacementFormProps) {
  const { t } = useI18n(texts)
  const placement = useKnownExpenses(props.placement)
  if (placement.mode !== 'Manual') return <Callout error margin={3} message={t('error.not-manual')} />
  return <ManualPlacementForm {...props} placement={placement} />
}

/** The placement with the cost components of its expenses: these say on which days they can be declared. */
function useKnownExpenses(placement: Placement): Placement {
  const costComponents = useSyncResource('costComponents')
  return useMemo(() => {
    const { declaration_settings, ...settings } = placement.settings
    if (!declaration_settings) return placement
    const joined = joinCostComponents(declaration_settings, costComponents)
    return { ...placement, settings: { ...settings, declaration_settings: joined } }
  }, [placement, costComponents])
}

type Step = 1 | 2 | 3

function ManualPlacementForm({ placement, redirectTo }: DeclareShiftsInPlacementFormProps) {
  const { t, word } = useI18n(texts)
  const [chosenStep, setStep] = useState<Step>(1)
  const declareShifts = useServerAction({
    action: 'declare_shifts_in_placement',
    redirectTo,
    prepareData: ({ shifts, ...request }: DeclareShiftsInPlacementRequest) => ({
      ...request,
      shifts: shifts.map((day) => ({ ...day, expenses: day.expenses ?? [] })),
    }),
  })
  const draft = usePlacementDraft(placement)
  const { formatDate } = useLocale()
  async function declare(request: DeclareShiftsInPlacementRequest) {
    try {
      await declareShifts(request)
    } catch (error) {
      const nameDay = (place: number) =>
        formatDate(request.shifts[place]?.date, dateFormats.friendlyWithShortWeekDay)
      // the rows that say so themselves are out of sight
      for (const place of request.shifts.keys()) form.nameRow(`shifts.${place}`, nameDay(place))
      throw tellRefusedRow(error, 'shifts', nameDay)
    }
    draft.save([])
  }
  const [initialData] = useState(() => ({ placement_id: placement.id, shifts: [] }))
  const form = useForm<DeclareShiftsInPlacementRequest>({
    initialData,
    onSubmit: (request) => (chosenStep === 3 ? declare(request) : setStep(chosenStep === 1 ? 2 : 3)),
    // the other steps send nothing
    ...(chosenStep < 3 && { confirmRepeat: undefined }),
  })
  useFieldArray({ name: 'shifts' }, form)
  useOnOpen(() => {
    if (draft.days.length) form.arrangeItems('shifts', () => draft.days.map((value) => ({ value })))
  })
  useFollowFormData(form, ({ shifts }: Partial<DeclareShiftsInPlacementRequest>) => {
    // a form that goes away takes its list out first
    if (shifts) draft.save(shifts)
  })
  const dates = useWatchFields<ApiDate>('shifts.*.date', form)
  useExpensePlaces(
    form,
    useMemo(
      () =>
        Object.fromEntries(
          dates.map((date, row) => [
            `shifts.${row}.expenses`,
            buildPlacementDay(date, placement).expenses ?? [],
          ]),
        ),
      [dates, placement],
    ),
  )
  const step = dates.length ? chosenStep : 1
  useWayBack(step > 1 ? () => setStep(step === 3 ? 2 : 1) : undefined)
  const stepContent = useRef<HTMLDivElement>(null)
  useChange(step, () => {
    // the button that led here may wait for an answer in the new step
    stepContent.current?.focus({ preventScroll: true })
    stepContent.current?.scrollIntoView({ block: 'start' })
  })

  const locations = usePlacementLocations(placement)
  const locationIds = useWatchFields<RecordId | null>('shifts.*.location_id', form)
  // the placement may have lost one that was chosen
  const isLost = (id: RecordId | null) => id && !locations.some((location) => location.id === id)
  const lacksLocation =
    (locations.length > 1 && locationIds.filter(Boolean).length < dates.length) || locationIds.some(isLost)
  // it says itself which one it is for, unless there is a choice
  const onlyLocationId =
    locations.length === 1 && placement.location_ids?.length !== 1 ? locations[0]?.id : undefined

  // tonight's shift is easily taken for last night's
  const now = useThisMinute()
  const endTimes = useWatchFields<ApiDateTime | null>('shifts.*.ends_at', form)
  const unworkedDate = dates[endTimes.findIndex((end) => end && end > now)]

  const setDates = (picked: Date[]) =>
    form.arrangeItems('shifts', () =>
      arrangeByDates(
        dates,
        picked.map((date) => toApiDate(date)),
        (date) => ({ value: buildPlacementDay(date, placement, onlyLocationId) }),
      ),
    )

  const continueButton = { rightIcon: 'arrow-right', label: word('continue') } as const
  const submitButtons = {
    1: { ...continueButton, disabled: !dates.length },
    2: { ...continueButton, disabled: lacksLocation || Boolean(unworkedDate) },
    3: {
      icon: modelIcons.declaration.icon,
      label: t('submit', { count: dates.length }),
      disabled: Boolean(unworkedDate),
    },
  }
  const stepTitles = { 1: t('steps.dates'), 2: t('steps.times'), 3: t('steps.confirm') }
  const steps = (
    <Box margin={[0, 2, 2]} data-wide>
      <StepIndicatorPanel
        currentStep={step}
        steps={[
          { label: stepTitles[1], icon: 'calendar-days', onClick: () => setStep(1) },
          {
            label: stepTitles[2],
            icon: 'clock',
            onClick: step === 3 ? () => setStep(2) : undefined,
          },
          { label: stepTitles[3], icon: 'check-circle' },
        ]}
      />
    </Box>
  )
  // on a turned phone it would leave no room for the days
  const stepsScroll = useIsLowWindow(500)
  return (
    <FormPanel
      form={form}
      formProps={{ 'data-step': step }}
      header={!stepsScroll && steps}
      actions={{ submit: submitButtons[step] }}
    >
      {stepsScroll && steps}
      <Flex
        ref={stepContent}
        vertical
        gap={2}
        role="group"
        aria-label={stepTitles[step]}
        tabIndex={-1}
        style={{ outline: 'none' }}
      >
        {step > 1 && unworkedDate && (
          <Callout
            margin={3}
            variant="warning"
            icon="clock"
            message={t('not-worked-yet', { date: formatDate(unworkedDate, dateFormats.friendlyWithWeekDay) })}
          />
        )}
        {step === 1 && (
          <PlacementDeclarationDatesStep placement={placement} dates={dates} onSetDates={setDates} />
        )}
        {step === 2 && (
          <PlacementDeclarationTimesStep placement={placement} locations={locations} dates={dates} />
        )}
        {step === 3 && <PlacementDeclarationConfirmStep />}
      </Flex>
    </FormPanel>
  )
}
