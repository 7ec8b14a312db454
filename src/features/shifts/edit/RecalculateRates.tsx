/*
 * Recalculates the rates of all booked shifts in the surrounding form at one click. The rows are
 * read from the form store, priced one by one with the current records, and only rates that differ
 * are written back, in a single call. Nothing is sent from here: the new rates are form values
 * until the form is saved. Shifts that couldn't be priced, or whose payout was kept, are listed
 * below the button, grouped by problem.
 */
import styled from '@emotion/styled'
import { groupBy } from 'es-toolkit'
import { useStore } from 'jotai'
import { useState } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { mark } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import type { EditShiftsRequest } from '@/domain/actions/shifts'
import { isSameRate, type RateFields, toRateFields } from '@/domain/rates/shift/shiftRateFields'
import { getRateProblem, payoutIsKept, useFreshRates } from '@/domain/rates/shift/useShiftRateFields'
import { findById } from '@/domain/rates/worker/agreements'
import type { Shift } from '@/domain/records/shifts'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { Callout } from '@/ui/primitives/notices/Callout'
import { buildShiftOfRow } from '../form/shiftOfRow'

interface ShiftProblem {
  shift: Shift
  /**
   * Either a key among the booking errors or a text of its own, which is then shown as it is.
   */
  problem: string
}

interface Recalculation {
  /**
   * The index is that of the form row. It can't be told from the place in this list, since shifts
   * without a worker and failed ones are left out.
   */
  rates: { index: number; fields: RateFields }[]
  failures: ShiftProblem[]
  /** Those that are still paid out as they were booked. */
  kept: ShiftProblem[]
}

/** Prices the booked shifts among the rows of the form, also those that don't show yet. */
function useRecalculation(shifts: readonly Shift[]): (rows: EditShiftsRequest['shifts']) => Recalculation {
  // The records are read while rendering, as hooks must be; the returned function uses them when
  // the button is clicked.
  const resources = useSyncResources('locations', 'roles', 'flowConfigurations', 'workers', 'placements')
  const calculateRates = useFreshRates()
  return (rows) => {
    const result: Recalculation = { rates: [], failures: [], kept: [] }
    shifts.forEach((shift, index) => {
      if (!shift.worker_id) return
      // Caught for each shift, so that one without a valid price doesn't keep the others from
      // getting theirs.
      try {
        // What is typed in the row goes in together with the shift, so unsaved changes count for
        // the price.
        const shiftData = buildShiftOfRow({
          row: rows[index],
          shift,
          location: findById(resources.locations, shift.location_id) ?? null,
          role: findById(resources.roles, shift.role_id) ?? null,
          flowConfiguration: findById(resources.flowConfigurations, shift.flow_configuration_id) ?? null,
          worker: findById(resources.workers, shift.worker_id),
          placement: findById(resources.placements, shift.placement_id),
        })
        const rates = calculateRates(shiftData)
        result.rates.push({ index, fields: toRateFields(rates) })
        // A kept payout is a remark and not a failure: the shift is among the rates as well, and
        // its other rates can still change.
        if (rates.keepsPayout) result.kept.push({ shift, problem: payoutIsKept })
      } catch (failure) {
        result.failures.push({ shift, problem: getRateProblem(failure) })
      }
    })
    return result
  }
}

/** Gives all booked shifts the rates that hold by now, as the button in each row does. */
export function RecalculateRates({ shifts }: { shifts: readonly Shift[] }) {
  const t = useBundleTranslator('components.create-shifts.details.rates')
  const { atoms, register } = useEnclosingForm('RecalculateRates')
  const store = useStore()
  const feedback = useFeedback()
  const recalculate = useRecalculation(shifts)
  const [{ failures, kept }, setProblems] = useState<Omit<Recalculation, 'rates'>>({ failures: [], kept: [] })

  function handleRecalculate() {
    // Read from the store at the click rather than subscribed to, so typing in a row doesn't
    // render this component again.
    const { shifts: rows } = store.get(atoms.formDataSelector) as EditShiftsRequest
    const result = recalculate(rows)
    // One list of path and value pairs for each priced shift, empty if nothing differs. The
    // nesting is needed for the count below, while the paths and values to register are flattened
    // from it in the same order.
    const changes = result.rates.map(({ index, fields }) =>
      Object.entries(fields).flatMap(([field, value]) => {
        const stored = rows[index]?.[field as keyof RateFields]
        return isSameRate(value, stored) ? [] : [[`shifts.${index}.${field}`, value] as const]
      }),
    )
    // all at once: one by one, a hundred rows would take seconds
    register(
      changes.flat().map(([path]) => path),
      changes.flat().map(([, value]) => value),
    )
    // Replaces the problems of the last click, so those solved since then disappear.
    setProblems(result)
    // Counts shifts, not fields: with two changed rates in one shift, none in the next and one in
    // a third, three values are written and the count is 2.
    const count = changes.filter((change) => change.length).length
    // If no shift could be priced there is no message here, as the list of failures says enough.
    if (count) feedback?.toast.success(t('all-recalculated', { count }))
    else if (result.rates.length) feedback?.toast.info(t('none-changed'))
  }

  return (
    <>
      <Button plain icon="calculator" label={t('recalculate-rates')} onClick={handleRecalculate} />
      <ShiftProblems title="not-recalculated" problems={failures} />
      <ShiftProblems title="payout-kept" problems={kept} />
    </>
  )
}

interface ShiftProblemsProps {
  title: 'not-recalculated' | 'payout-kept'
  problems: readonly ShiftProblem[]
}

function ShiftProblems({ title, problems }: ShiftProblemsProps) {
  const t = useBundleTranslator('components.create-shifts.details.rates')
  const tellError = useBundleTranslator('modules.bookings.create-bookings.error')
  const { formatDate } = useLocale()
  const { workers } = useSyncResources('workers')
  const nameShift = (shift: Shift) =>
    `${getWorkerName(findById(workers, shift.worker_id))}, ${formatDate(shift.date)}, ${formatShiftTimes(shift)}`
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!problems.length) return null
  return (
    <WholeLine>
      <Callout
        variant="warning"
        icon="exclamation-triangle"
        title={t(title, { count: problems.length })}
        message={Object.entries(groupBy(problems, ({ problem }) => problem)).map(([problem, group]) => (
          <p key={problem}>
            {tellError(problem, { defaultValue: problem })}
            <br />
            {group.map(({ shift }) => nameShift(shift)).join(`${mark(';')} `)}
          </p>
        ))}
      />
    </WholeLine>
  )
}

/**
 * A basis of the full width puts the callout on a line of its own in the wrapping toolbar.
 */
const WholeLine = styled.div`
  flex: 1 0 100%;
`
