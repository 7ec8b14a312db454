import styled from '@emotion/styled'
import { isEqual, pick } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type RateFields, toRateFields } from '@/domain/rates/shift/shiftRateFields'
import { useFreshRates } from '@/domain/rates/shift/useShiftRateFields'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { useFormData } from '@/ui/forms/useFormData'
import { Callout } from '@/ui/primitives/notices/Callout'
import type { ShiftDetailsEditorShiftData } from './shiftOfRow'

const prices = [
  'worker_rate',
  'worker_additional_rates',
  'client_rate',
  'client_additional_rates',
] as const satisfies (keyof RateFields)[]

interface OtherTypeRateProps {
  /** Where the row stands in the form. */
  name: string
  /** The booked shift as it is stored. */
  shift: Shift
  shiftData: ShiftDetailsEditorShiftData
}

/** Whether the type that was chosen for a booked shift has another price than the one that it had. */
function useHasOtherRate({ shift, shiftData }: Omit<OtherTypeRateProps, 'name'>): boolean {
  const calculateRates = useFreshRates()
  return useMemo(() => {
    const ofType = (shift_type_id: Shift['shift_type_id']) =>
      pick(toRateFields(calculateRates({ ...shiftData, shift_type_id })), [...prices])
    if ((shiftData.shift_type_id ?? null) === (shift.shift_type_id ?? null)) return false
    try {
      return !isEqual(ofType(shift.shift_type_id), ofType(shiftData.shift_type_id))
    } catch {
      // calculating anew says what is missing
      return false
    }
  }, [calculateRates, shift, shiftData])
}

/** A booked shift keeps its price: whoever makes a day shift a night shift may count on that of the night. */
export function OtherTypeRateNotice({ name, ...shifts }: OtherTypeRateProps) {
  const t = useBundleTranslator('components.create-shifts.details.rates')
  const workerRate = useFormData<Money | null | undefined>(`${name}.worker_rate`)
  const clientRate = useFormData<Money | null | undefined>(`${name}.client_rate`)
  const { worker_rate, client_rate } = shifts.shift
  const keepsPrice = workerRate === worker_rate && clientRate === client_rate
  if (!useHasOtherRate(shifts) || !keepsPrice) return null
  return (
    <WholeLine>
      <Callout
        variant="warning"
        icon="exclamation-triangle"
        message={t('other-type', { action: t('recalculate-rates') })}
      />
    </WholeLine>
  )
}

const WholeLine = styled.div`
  flex: 1 0 100%;
`
