/*
 * Picks the page where a problem can be solved, judging by the form of its error code. The tests
 * run from top to bottom and the first that fits decides. A code that fits none gives undefined,
 * upon which BookingErrorList can offer the placement or the rates instead.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import type { RecordId } from '@/domain/records/values'

/** Gives the settings or the shifts that a problem lies in, when it isn't about the rates of one worker or client. */
export function useSettingsLink(
  errorCode: string,
  shiftIds: readonly RecordId[] = [],
): { linkTo: string; label: string } | undefined {
  const t = useBundleTranslator('modules.bookings.create-bookings.error')
  const hasPayoutMethods = useSyncResource('payoutMethods').length > 0
  // Needs shifts to open; without them the code goes on to the tests below.
  if (errorCode.endsWith('NotSetAtShiftCreation') && shiftIds.length) {
    return { linkTo: staffRoutes.shifts.edit(shiftIds), label: t('fill-in-rates') }
  }
  // At least one character must stand between NoSalary and Component: `X:NoSalaryHourComponent`
  // fits, `X:NoSalaryComponent` doesn't.
  if (/:(NoSalary\w+|MissingMediationAmount)Component$/.test(errorCode)) {
    return { linkTo: staffRoutes.settings('costComponents').index, label: t('view-cost-components') }
  }
  if (errorCode.endsWith(':NoSalaryHouseVersionForShift')) {
    return { linkTo: staffRoutes.settings('salaryHouses').index, label: t('view-salary-houses') }
  }
  // A test on the start, so it takes in both NoPlacementYet and NoPlacementTypeFound.
  if (errorCode.startsWith('NoPlacement')) {
    return { linkTo: staffRoutes.settings('placementTypes').index, label: t('view-placement-types') }
  }
  if (errorCode === 'WorkerRate:CouldNotDeterminePayoutMethod' && !hasPayoutMethods) {
    return { linkTo: staffRoutes.settings('payoutMethods').index, label: t('view-payout-methods') }
  }
  return /:(Missing)?MarginFormula/.test(errorCode)
    ? { linkTo: staffRoutes.settings('marginFormulas').index, label: t('view-margin-formulas') }
    : undefined
}
