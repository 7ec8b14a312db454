/*
 * Lets a user pick a salary house, then one of its scales, then a step when that scale has steps.
 * The three choices live in the form as ids and keys, and on each render the house and scale are
 * looked up again among those that are offered and that the role allows. Choices that no longer
 * fit are cleared downwards, first the scale and then the step. The scale select, the step select
 * and the clearing of steps work from the same lists, so what is kept matches what can be chosen.
 */
import { toApiDate } from '@/core/dates/parse'
import { useChange } from '@/core/util/useChange'
import type { SalaryHouse } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { findNearestDay } from '@/domain/validity'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { findAllowedHouse, listScales, listSteps } from './rateChoices'
import { SalaryScaleSelect } from './SalaryScaleSelect'
import { SalaryStepSelect } from './SalaryStepSelect'
import { useOfferedHouse } from './useOfferedHouse'
import { useOnlyChoice } from './useOnlyChoice'

const missingStep: ValidationMessageKey = '@too_small.string'

interface SalaryHouseRateFieldsProps {
  /** Those on offer. */
  salaryHouses: readonly SalaryHouse[]
  role?: Role
}

/** A rate that is read from a scale of a salary house. */
export function SalaryHouseRateFields({ salaryHouses, role }: SalaryHouseRateFieldsProps) {
  const [houseId, setHouseId] = useFieldValue<RecordId | null>('salary_house_id')
  const [scaleKey, setScaleKey] = useFieldValue<string | null>('scale_key')
  const [step, setStep] = useFieldValue<number | null>('scale_step')
  const house = salaryHouses.find(({ id }) => id === houseId)
  const scales = house ? listScales(house, role) : []
  // Searched among the allowed scales only, so a stored key that the role does not allow gives no
  // scale, even if the house has it.
  const scale = scales.find(({ key }) => key === scaleKey)
  const allowed = findAllowedHouse(role, house)
  const date = useDayOfWages()
  // Shared by the check below and the step select, so that both apply the same limits of the role.
  const steps = { scale, salaryHouse: house, minStep: allowed?.min_step, maxStep: allowed?.max_step }

  useOfferedHouse(salaryHouses)
  useOnlyChoice(salaryHouses.length === 1 ? salaryHouses[0]?.id : undefined, houseId, setHouseId)
  // a scale or step of another house or scale would give no rate, or a wrong one
  useChange([houseId, ...scales.map(({ key }) => key)].join(), () => {
    if (scaleKey && !scale) setScaleKey(null)
  })
  // Example: when a role brings a lowest step of 5 to a scale of 3 to 6, the watched text goes
  // from "a,3,4,5,6" to "a,5,6", and a chosen step 4 is cleared.
  useChange([scaleKey, ...(scale ? listSteps(steps) : [])].join(), () => {
    // The type is tested rather than the truth of the value, as 0 can be a step. A scale without
    // steps lists none, so any number left from another scale goes too.
    if (typeof step === 'number' && !(scale && listSteps(steps).includes(step))) setStep(null)
  })
  // only the house knows whether there is no rate without one
  const lacksStep = scale?.has_steps && typeof step !== 'number'
  useFieldProblem(useFieldName('scale_step'), lacksStep ? missingStep : undefined)

  return (
    <>
      <FormField name="salary_house_id">
        <ResourceSelect resource="salaryHouses" ids={salaryHouses.map(({ id }) => id)} />
      </FormField>
      {house && (
        <FieldRow>
          <FormField name="scale_key">
            <SalaryScaleSelect scales={scales} salaryHouse={house} date={date} />
          </FormField>
          {scale?.has_steps && (
            <FormField name="scale_step">
              <SalaryStepSelect {...steps} date={date} />
            </FormField>
          )}
        </FieldRow>
      )}
    </>
  )
}

/** Next year's agreement pays next year's wages, and one that is over paid those of its last day. */
function useDayOfWages(): ApiDate {
  const valid_from = useFormData<ApiDate | null | undefined>('valid_from')
  const valid_through = useFormData<ApiDate | null | undefined>('valid_through')
  return findNearestDay(toApiDate(new Date()), { valid_from, valid_through })
}
