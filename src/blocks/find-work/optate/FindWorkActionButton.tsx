import { isEqual } from 'es-toolkit'
import { useAtomValue, useStore } from 'jotai'
import { useLayoutEffect, useRef } from 'react'
import { useEarlierEdits } from '@/core/actions/useEarlierEdits'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSync, useSyncContext } from '@/core/store/context'
import { compact } from '@/core/util/lists'
import { type FindWorkShift, useFindWork } from '@/domain/find-work/context'
import { useWorkersHearOfBookings } from '@/domain/messages/useMessageConfigurations'
import type { ShiftAlert } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import type { SelectionContextValue } from '@/ui/selection/context'
import { type OptateMode, type OptationPlan, planOptation } from './optation'

interface FindWorkActionButtonProps {
  /** All that are on the screen. */
  shifts: readonly FindWorkShift[]
  selection: SelectionContextValue
  /** The worker may only look. */
  isLocked: boolean
  /** From which the worker came. */
  shiftAlert?: ShiftAlert
  onBack?: () => void
  /** For who has answered and wants to see more work. */
  onSuccess?: () => void
  isBusy: boolean
  setIsBusy: (isBusy: boolean) => void
}

const modeIcons: Record<Exclude<OptateMode, 'Book'>, IconName> = {
  Optate: modelIcons.optation.icon,
  EditOptation: 'edit',
}

const namespace = 'components.find-work.shift-selection.action-button'

/** Sends what the worker of the find-work context answers to the shifts. */
export function FindWorkActionButton({ onBack, isLocked, ...props }: FindWorkActionButtonProps) {
  const { t } = useI18n(namespace)
  return (
    <Flex wrap gap={2} padding={3} justifyContent="center">
      {onBack && <Button size="large" plain muted icon="arrow-left" label={t('back')} onClick={onBack} />}
      {!isLocked && <AnswerButton {...props} />}
    </Flex>
  )
}

/** The platform has no way yet for workers to book themselves: staff do it for them. */
function BookingAnswer({ workerId, shiftIds }: { workerId: RecordId; shiftIds: readonly RecordId[] }) {
  const { t } = useI18n(namespace)
  if (!isStaffUser(useAuthContext()?.user)) return <Callout icon="phone" message={t('Book.unavailable')} />
  const cells = shiftIds.map((shiftId) => ({ workerId, shiftId }))
  return (
    <Button
      size="large"
      icon="calendar-check"
      label={cells.length ? t('Book.button', { count: cells.length }) : t('Book.select-shifts-first')}
      plain={!cells.length}
      disabled={!cells.length}
      linkTo={staffRoutes.shifts.book(encodeBookingSelection({ all: cells }))}
    />
  )
}

const changesNothing = ({ add_shift_ids, delete_shift_ids }: OptationPlan) =>
  !add_shift_ids.length && !delete_shift_ids.length

const hasNothingToSend = (plan: OptationPlan) => changesNothing(plan) && !plan.hasChangedShifts

interface AnsweredShifts {
  plan: OptationPlan
  shifts: readonly FindWorkShift[]
}

/** Whether the answers to these shifts are as planned by now; of a shift that has gone nobody can tell. */
const isAnsweredBy = ({ terms, delete_shift_ids }: OptationPlan, { plan, shifts }: AnsweredShifts) =>
  hasNothingToSend(plan) &&
  isEqual(plan.terms, terms) &&
  delete_shift_ids.every((id) => shifts.some((shift) => shift.id === id))

/** Tells whether the worker was booked on one of these shifts before their answer to it could be taken back. */
function useIsBooked() {
  const store = useStore()
  const optations = useSyncContext()?.resources.optations
  return (shifts: readonly FindWorkShift[]) => {
    const current = optations && store.get(optations.state.allById)
    return shifts.some(
      ({ optation }) => optation && current?.get(optation.id)?.cancel_reason === 'WorkerBooked',
    )
  }
}

function AnswerButton({
  shifts,
  selection,
  shiftAlert,
  onSuccess,
  isBusy,
  setIsBusy,
}: Omit<FindWorkActionButtonProps, 'onBack' | 'isLocked'>) {
  const { t } = useI18n(namespace)
  const feedback = useFeedback()
  const { worker } = useFindWork()
  const isTold = useWorkersHearOfBookings()
  const optate = useServerAction({
    action: 'optate',
    redirectTo: null,
    toastMessage: false,
    // the list then shows what is gone
    onOutdated: useSync(),
    isOutdatedWhenRefused: true,
  })
  const findEarlierEdits = useEarlierEdits()
  const isBooked = useIsBooked()
  const plan = planOptation(shifts, useAtomValue(selection.selectionAtom))
  const latest = useRef({ plan, shifts })
  useLayoutEffect(() => {
    latest.current = { plan, shifts }
  })
  const { mode } = plan
  if (!mode) {
    const label = t('multiple-flow-presets-not-possible')
    return (
      <Button size="large" outline variant="warning" icon="exclamation-triangle" label={label} disabled />
    )
  }

  if (mode === 'Book') return <BookingAnswer workerId={worker.id} shiftIds={plan.add_shift_ids} />

  const hasNothingToDo = hasNothingToSend(plan)
  /** With their number where shifts are selected. */
  const count = (key: string, { selectedCount }: OptationPlan) =>
    selectedCount ? t(`${mode}.${key}`, { count: selectedCount }) : t(`${mode}.${key}_none`)
  const label = hasNothingToDo
    ? t(`${mode}.select-shifts-first`)
    : changesNothing(plan)
      ? t(`${mode}.shifts-changed`)
      : count('button', plan)

  const askToConfirm = () =>
    feedback?.showDialog({
      title: t(`${mode}.confirm.title`),
      message: count('confirm.message', plan),
      buttons: [{ key: 'yes', value: true, icon: 'check-circle', label: t(`${mode}.confirm.button`) }, 'No'],
    })
  const thank = () =>
    feedback?.showDialog({
      title: t(`${mode}.thank-you.title`),
      message: compact([
        count('thank-you.message', plan),
        mode === 'Optate' && isTold && t('Optate.thank-you.told'),
      ]).join(' '),
      buttons: [{ key: 'back', value: true, icon: 'search', label: t(`${mode}.thank-you.back`) }, 'Close'],
    })

  function warnWhenBooked(takenBack: readonly FindWorkShift[]): boolean {
    const wasBooked = isBooked(takenBack)
    // the page may give way to that of the booked shift, and would take a dialog with it
    if (wasBooked) feedback?.toast.warn(t('booked-meanwhile'), { autoClose: false })
    return wasBooked
  }

  async function handleClick() {
    if ((await askToConfirm()) !== true) return
    const { add_shift_ids, delete_shift_ids, confirm_shift_ids } = plan
    const takenBack = shifts.filter(({ id }) => delete_shift_ids.includes(id))
    setIsBusy(true)
    try {
      // right after a dip in the connection, the screen shows the shifts as they were
      await findEarlierEdits()
      const wasBooked = warnWhenBooked(takenBack)
      // it had arrived before, when no word of that came back
      const isAnswered = isAnsweredBy(plan, latest.current)
      // the answer was to something else
      if (!isAnswered && !isEqual(latest.current.plan, plan)) {
        return void feedback?.showDialog({
          title: t('changed-meanwhile.title'),
          message: t('changed-meanwhile.message'),
          buttons: ['Close'],
        })
      }
      // the page has given way to that of the booked shift, and plans no more
      if (wasBooked) return
      if (!isAnswered) {
        await optate({
          ...{ add_shift_ids, delete_shift_ids, confirm_shift_ids },
          ...{ worker_id: worker.id, shift_alert_id: shiftAlert?.id },
        })
      }
    } catch (error) {
      return void feedback?.showError(error)
    } finally {
      setIsBusy(false)
    }
    if (warnWhenBooked(takenBack)) return
    if ((await thank()) === true) onSuccess?.()
  }

  return (
    <Button
      size="large"
      plain={hasNothingToDo}
      disabled={hasNothingToDo}
      icon={modeIcons[mode]}
      label={label}
      isLoading={isBusy}
      onClick={handleClick}
    />
  )
}
