/*
 * Warns in the form of a salary house when booked shifts without a house would fall under the one
 * being filled in. It compares the shifts in the store with the current form data, so it comes and
 * goes as fields change.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { getFirstDay } from '@/domain/rates/rules/versions'
import { findById } from '@/domain/rates/worker/agreements'
import type { SalaryHouse } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormData } from '@/ui/forms/useFormData'

/** What was booked without a house gets its surcharges from one that is new, or was for scales only. */
export function BookedWithoutHouseNotice() {
  const t = useBundleTranslator('modules.salary-houses.form')
  const rateType = useFormData<SalaryHouse['rate_type'] | null | undefined>('rate_type')
  const target = useFormData<SalaryHouse['target'] | undefined>('target')
  const laborRelation = useFormData<SalaryHouse['labor_relation'] | undefined>('labor_relation')
  const versions = useFormData<SalaryHouse['versions'] | undefined>('versions')
  const marginFormulas = useSyncResource('marginFormulas')
  const shifts = useSyncResource('shifts')
  // For clients a missing house isn't enough: the margin formula of the shift must start from the
  // client rate too. Under another target, or none yet, only the worker's house counts.
  const isWithoutHouse = (shift: Shift) =>
    target === 'ClientRate'
      ? !shift.client_salary_house_id &&
        findById(marginFormulas, shift.margin_formula_id)?.source_rate === 'ClientRate'
      : !shift.salary_house_id
  const firstDay = getFirstDay({ versions })
  // A shift on the first day itself counts, only earlier ones drop out.
  const getsSurcharges = (shift: Shift) =>
    isBookedShift(shift) &&
    shift.labor_relation === laborRelation &&
    !(firstDay > shift.date) &&
    isWithoutHouse(shift)
  if (rateType === 'Scales' || !shifts.some(getsSurcharges)) return null
  return <InfoMessage icon="exclamation-triangle" iconColor="attention" message={t('booked-without-house')} />
}
