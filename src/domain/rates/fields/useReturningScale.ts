import { useEffect, useRef } from 'react'
import { useChange } from '@/core/util/useChange'
import type { RateAgreement, SalaryHouse } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFormData } from '@/ui/forms/useFormData'
import { isScaleOffered } from './rateChoices'

type ScaleRate = Partial<
  Pick<RateAgreement, 'type' | 'fixed_rate' | 'salary_house_id' | 'scale_key' | 'scale_step'>
>

/**
 * Gives a rate back the scale that it had with the same way of paying and role, when a look at others has taken it
 * out. What was filled in meanwhile stays.
 */
export function useReturningScale(salaryHouses: readonly SalaryHouse[], role: Role | undefined): void {
  const { setValue } = useEnclosingForm('useReturningScale')
  const paths = {
    type: useFieldName('type') ?? '',
    salary_house_id: useFieldName('salary_house_id') ?? '',
    scale_key: useFieldName('scale_key') ?? '',
    scale_step: useFieldName('scale_step') ?? '',
  }
  const rate: ScaleRate = {
    type: useFormData(paths.type),
    fixed_rate: useFormData(useFieldName('fixed_rate')),
    salary_house_id: useFormData(paths.salary_house_id),
    scale_key: useFormData(paths.scale_key),
    scale_step: useFormData(paths.scale_step),
  }
  const isOffered = (each: ScaleRate) => isScaleOffered(each, salaryHouses, role)
  const situation = [role?.id, ...salaryHouses.map(({ id }) => id)].join()
  /** As it was last in each situation. */
  const earlier = useRef<Record<string, ScaleRate>>({})

  useChange(situation, () => {
    const own = earlier.current[situation]
    if (!own || !isOffered(own) || isOffered(rate)) return
    setValue(paths.salary_house_id, own.salary_house_id)
    setValue(paths.scale_key, own.scale_key)
    setValue(paths.scale_step, own.scale_step)
    // a fixed rate is chosen by itself where nothing else is possible
    const hasOtherRate =
      rate.type && (rate.type !== 'Fixed' || (rate.fixed_rate ?? null) !== (own.fixed_rate ?? null))
    if (!hasOtherRate) setValue(paths.type, own.type)
  })
  useEffect(() => {
    earlier.current[situation] = rate
  })
}
