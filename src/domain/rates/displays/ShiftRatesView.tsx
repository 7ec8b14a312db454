/*
 * Calculates the rates of a shift for its worker and shows the result, the error or a notice that
 * there is nothing. The hook combines the worker from the store, the priced shift and the
 * calculator into an outcome, and the view chooses what to draw from that. In debug mode a toggle
 * feeds back into the calculation whether the shift counts as booked already.
 */
import { useMemo, useState } from 'react'
import { appConfig } from '@/core/api/config'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Flex } from '@/ui/primitives/layout/Flex'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import type { ShiftRates } from '../shift/shiftRates'
import { usePricedShift } from '../shift/usePricedShift'
import { useShiftRatesCalculator } from '../shift/useRateCalculators'
import { RatesOverview } from './RatesOverview'

/**
 * Neither field is set as long as there is no worker; after a calculation it is one of the two.
 */
type Outcome = { rates?: ShiftRates; error?: unknown }

/** Prices a shift for the worker who is booked on it. */
function useRatesOfShift(shift: Shift, shiftIsAlreadyBooked: boolean): Outcome {
  const worker = useSyncModel('workers', shift.worker_id)
  const priced = usePricedShift(shift)
  const calculateRates = useShiftRatesCalculator()
  return useMemo(() => {
    if (!worker) return {}
    try {
      return { rates: calculateRates({ ...priced, worker, shiftIsAlreadyBooked }) }
    } catch (error) {
      // The calculation runs during rendering, so an error that escaped here would take the view
      // down with it. As a value it can be shown to staff in place of the rates.
      return { error }
    }
  }, [priced, worker, calculateRates, shiftIsAlreadyBooked])
}

/** For staff: how the worker's and the client's rate of a shift came about. */
export function ShiftRatesView({ shift }: { shift: Shift }) {
  const isBooked = isBookedShift(shift)
  // The shift gives the initial value; after that the toggle is what changes it, and that is drawn
  // for booked shifts in debug mode.
  const [isAlreadyBooked, setIsAlreadyBooked] = useState(isBooked)
  const { rates, error } = useRatesOfShift(shift, isAlreadyBooked)
  return (
    <Flex vertical gap={3}>
      {isBooked && appConfig.debug && (
        <Toggle
          label="Shift is already booked"
          labelIcon="robot"
          isChecked={isAlreadyBooked}
          onChange={setIsAlreadyBooked}
        />
      )}
      {error ? (
        <ErrorMessage error={error} />
      ) : !rates || !shift.labor_relation ? (
        <NoContent />
      ) : (
        <RatesOverview {...rates} laborRelation={shift.labor_relation} />
      )}
    </Flex>
  )
}
