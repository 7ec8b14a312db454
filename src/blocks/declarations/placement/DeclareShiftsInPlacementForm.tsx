/*
 * Leads a user through three steps to declare days in a placement: pick dates, fill in times,
 * confirm and send. The placement first gets the cost components of its expenses, and one that
 * isn't manual stops at an error. One form holds the days throughout: the first step adds and
 * removes them, the later steps read them from it. A day without a location or one that is not
 * over yet holds the button that leads on, with a notice that names the day.
 */
import { useMemo, useRef } from 'react'
import type { ServerActionOptions } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { joinCostComponents } from '@/domain/declarations/expenses'
import { buildPlacementDay } from '@/domain/declarations/placementDays'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { arrangeByDates } from '@/ui/forms/arrangeByDates'
import { FormActions } from '@/ui/forms/FormActions'
import { FormPanel } from '@/ui/forms/FormPanel'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { useWayBack } from '@/ui/overlays/pageLeave'
import { Box } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { StepIndicatorPanel } from '@/ui/wizard/StepIndicatorPanel'
import { PlacementDeclarationConfirmStep } from './PlacementDeclarationConfirmStep'
import { PlacementDeclarationDatesStep } from './PlacementDeclarationDatesStep'
import { PlacementDeclarationTimesStep } from './PlacementDeclarationTimesStep'
import { type DeclarationStep, useDayProblems, usePlacementDeclaration } from './usePlacementDeclaration'
import { usePlacementLocations } from './usePlacementLocations'

interface DeclareShiftsInPlacementFormProps
  extends Pick<ServerActionOptions<'declare_shifts_in_placement'>, 'redirectTo'> {
  placement: Placement
}

const texts = 'modules.placements.declare'

/** Declares days that nobody had planned, in a placement that allows it. */
export function DeclareShiftsInPlacementForm(props: DeclareShiftsInPlacementFormProps) {
  const { t } = useI18n(texts)
  // Joined before the check on the mode, because hooks have to run in the same order on each
  // render.
  const placement = useKnownExpenses(props.placement)
  if (placement.mode !== 'Manual') return <Callout error margin={3} message={t('error.not-manual')} />
  return <ManualPlacementForm {...props} placement={placement} />
}

/** The placement with the cost components of its expenses: these say on which days they can be declared. */
function useKnownExpenses(placement: Placement): Placement {
  const costComponents = useSyncResource('costComponents')
  return useMemo(() => {
    const { declaration_settings, ...settings } = placement.settings
    // Nothing to join, so the same object goes on.
    if (!declaration_settings) return placement
    const joined = joinCostComponents(declaration_settings, costComponents)
    return { ...placement, settings: { ...settings, declaration_settings: joined } }
  }, [placement, costComponents])
}

/**
 * A component of its own, so that the form and its hooks exist only for a manual placement: they
 * couldn't follow the early return above.
 */
function ManualPlacementForm({ placement, redirectTo }: DeclareShiftsInPlacementFormProps) {
  const { t, word } = useI18n(texts)
  const { formatDate } = useLocale()
  const { form, dates, step, setStep } = usePlacementDeclaration(placement, redirectTo)
  const locations = usePlacementLocations(placement)
  const { unplacedDate, unworkedDate } = useDayProblems(form, locations)
  // Going back leads from 3 to 2 and from 2 to 1. In the first step there is no handler, so the
  // way back leaves the form.
  useWayBack(step > 1 ? () => setStep(step === 3 ? 2 : 1) : undefined)
  const stepContent = useRef<HTMLDivElement>(null)
  useChange(step, () => {
    // the button that led here may wait for an answer in the new step
    stepContent.current?.focus({ preventScroll: true })
    // The focus was set without scrolling, so this alone decides the position: the new step starts
    // at its top, however far down the last one was.
    stepContent.current?.scrollIntoView({ block: 'start' })
  })

  // it says itself which one it is for, unless there is a choice
  const onlyLocationId =
    locations.length === 1 && placement.location_ids?.length !== 1 ? locations[0]?.id : undefined
  // Brings the days of the form in line with the picked dates. A day that stays keeps what was
  // typed for it, and only a new one is built from the placement. With 3, 4 and 5 March filled in,
  // taking out 4 March leaves the answers of the other two alone.
  const setDates = (picked: Date[]) =>
    form.arrangeItems('shifts', () =>
      arrangeByDates(
        dates,
        picked.map((date) => toApiDate(date)),
        (date) => ({ value: buildPlacementDay(date, placement, onlyLocationId) }),
      ),
    )

  const continueButton = { rightIcon: 'arrow-right', label: word('continue') } as const
  // By step, as the actions below look them up. Days stored at an earlier visit can make the first
  // button usable at once.
  const submitButtons = {
    1: { ...continueButton, disabled: !dates.length },
    2: { ...continueButton, disabled: Boolean(unplacedDate || unworkedDate) },
    3: {
      icon: modelIcons.declaration.icon,
      label: t('submit', { count: dates.length }),
      disabled: Boolean(unworkedDate),
    },
  }
  const steps = <Steps step={step} onChoose={setStep} />
  // on a turned phone it would leave no room for the days
  const stepsScroll = useIsLowWindow(500)
  const nameDay = (date: ApiDate) => formatDate(date, dateFormats.friendlyWithWeekDay)
  // One obstacle at a time: a missing location goes before a shift that isn't over. The latter is
  // told in the last step too, where it holds the submit button. Without an obstacle the value is
  // falsy and no notice is shown.
  const obstacle =
    step === 2 && unplacedDate
      ? t('no-location-yet', { date: nameDay(unplacedDate) })
      : step > 1 && unworkedDate && t('not-worked-yet', { date: nameDay(unworkedDate) })
  const notice = obstacle && (
    <Callout margin={3} variant="warning" icon="exclamation-triangle" message={obstacle} />
  )
  return (
    <FormPanel
      form={form}
      header={!stepsScroll && steps}
      actions={
        <>
          {/* beside the button that it holds: the day may be many rows away */}
          {!stepsScroll && notice}
          {/* each step has a button of its own, or a double click would skip one */}
          <FormActions key={step} padding={2} submit={submitButtons[step]} />
        </>
      }
    >
      {stepsScroll && steps}
      <Flex
        ref={stepContent}
        vertical
        gap={2}
        role="group"
        aria-label={t(stepTitles[step])}
        tabIndex={-1}
        style={{ outline: 'none' }}
      >
        {stepsScroll && notice}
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

/**
 * Shared by the indicator and the label of the group around the step, so that both give a step the
 * same name.
 */
const stepTitles = { 1: 'steps.dates', 2: 'steps.times', 3: 'steps.confirm' } as const

interface StepsProps {
  step: DeclarationStep
  onChoose: (step: DeclarationStep) => void
}

/**
 * Lets one go back only. The first step can always be chosen, the second only from the third, and
 * the third never. Going forward is left to the button below the form, which checks the days
 * first.
 */
function Steps({ step, onChoose }: StepsProps) {
  const t = useBundleTranslator(texts)
  return (
    <Box margin={[0, 2, 2]} data-wide>
      <StepIndicatorPanel
        currentStep={step}
        steps={[
          { label: t(stepTitles[1]), icon: 'calendar-days', onClick: () => onChoose(1) },
          {
            label: t(stepTitles[2]),
            icon: 'clock',
            onClick: step === 3 ? () => onChoose(2) : undefined,
          },
          { label: t(stepTitles[3]), icon: 'check-circle' },
        ]}
      />
    </Box>
  )
}
