import { useEffect, useRef } from 'react'
import { useChange } from '@/core/util/useChange'
import type { RateAgreement, SalaryHouse } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFormData } from '@/ui/forms/useFormData'
import { isScaleOffered } from './rateChoices'

type ScaleRate = Partial<Pick<RateAgreement, 'type' | 'salary_house_id' | 'scale_key' | 'scale_step'>>

/**
 * Gives a rate back the scale that another way of paying or another role has taken out, once it is offered again.
 * What was filled in meanwhile stays.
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
    salary_house_id: useFormData(paths.salary_house_id),
    scale_key: useFormData(paths.scale_key),
    scale_step: useFormData(paths.scale_step),
  }
  const fixedRate = useFormData(useFieldName('fixed_rate'))
  const isOffered = (each: ScaleRate) => isScaleOffered(each, salaryHouses, role)
  /** As it was before the change, if it was possible then. */
  const previous = useRef<ScaleRate>(undefined)
  const left = useRef<ScaleRate>(undefined)

  useChange([role?.id, ...salaryHouses.map(({ id }) => id)].join(), () => {
    if (isOffered(rate)) return
    const returning = left.current && isOffered(left.current) ? left.current : undefined
    if (previous.current || returning) left.current = previous.current
    if (!returning) return
    setValue(paths.salary_house_id, returning.salary_house_id)
    setValue(paths.scale_key, returning.scale_key)
    setValue(paths.scale_step, returning.scale_step)
    // a fixed rate is chosen by itself where nothing else is possible
    const hasOtherRate = rate.type && (rate.type !== 'Fixed' || typeof fixedRate === 'number')
    if (!hasOtherRate) setValue(paths.type, returning.type)
  })
  useEffect(() => {
    previous.current = isOffered(rate) ? rate : undefined
  })
}
