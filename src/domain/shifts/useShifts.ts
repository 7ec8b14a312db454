/*
 * Reads shifts out of the synced store by status and date, and finds the set of shift types that
 * goes with one shift. The shift hooks hand a fixed filter to the same reader, so another
 * selection needs only another filter.
 */
import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import type { FilterCondition } from '@/core/filter/query'
import { useSyncResource } from '@/core/store/readers'
import { findShiftTypeSetForShift } from '@/domain/rates/rules/priority'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

export const useOpenShifts = (): Shift[] => useSyncFilteredModels('shifts', { status: 'Open' })

/** @public */
export const useBookedShifts = (): Shift[] => useSyncFilteredModels('shifts', { status: 'Booked' })

export const useBookedOrDeclaredShifts = (): Shift[] =>
  useSyncFilteredModels('shifts', { status: ['Booked', 'Declared'] })

/** The wanted value of a date field that lies today or later. */
export const useFromToday = (): Omit<FilterCondition, 'key'> => ({
  type: 'Date',
  operator: '>=',
  value: useToday(),
})

/**
 * Today's shifts count too, as the date condition is `>=`: with today at 6 March, a booked shift
 * of 6 March is in and one of 5 March is out.
 */
export const useUpcomingBookedShifts = (): Shift[] =>
  useSyncFilteredModels('shifts', { status: 'Booked', date: useFromToday() })

/** The set of shift types that a shift can choose from. */
export function useShiftTypeSetForShift(shift: object): ShiftTypeSet | undefined {
  const shiftTypeSets = useSyncResource('shiftTypeSets')
  return useMemo(() => findShiftTypeSetForShift(shiftTypeSets, shift), [shiftTypeSets, shift])
}
