/*
 * Edits the salary houses allowed for a role as one value of the form: a list with an entry per
 * house. The select at the top decides which houses have an entry, and below it a house with
 * scales gets inputs for its scales and step limits. Nothing is kept in local state: the helpers
 * work out the next list or entry, and every change goes through the one onChange of the field.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { SalaryScaleSelect } from '@/domain/rates/fields/SalaryScaleSelect'
import { SalaryStepSelect } from '@/domain/rates/fields/SalaryStepSelect'
import type { SalaryHouse } from '@/domain/records/rates'
import type { AllowedSalaryHouse } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { FieldNameProvider } from '@/ui/forms/engine/fieldName'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { FormField } from '@/ui/forms/FormField'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Heading } from '@/ui/primitives/text/Heading'
import { chooseSalaryHouses, combineSteppedScales, setStepLimit } from './allowedSalaryHouses'

/** The salary houses that a role may be paid by, with the scales and steps of each. */
export const RoleSalaryHousesField = ({ name }: { name: string }) => (
  <FormField name={name} hideLabel>
    <SalaryHousesInput />
  </FormField>
)

function SalaryHousesInput() {
  const { attr } = useI18n()
  // The value may be null, in which case the select gets null too and no houses follow. Since one
  // field consists of several inputs here, its attributes go on the group around them. The select
  // reports ids alone, so chooseSalaryHouses also gets the current entries, which hold the scales
  // and steps.
  const { value: allowed, onChange, groupAttributes } = useFormControl<AllowedSalaryHouse[] | null>({})
  const salaryHouses = useSyncResource('salaryHouses')
  return (
    // each of its inputs has a label of its own
    <FieldNameProvider>
      <Flex vertical fill gap={2} role="group" {...groupAttributes}>
        <FieldLayout label={attr('allowed_salary_houses')} optional>
          <ResourceSelect
            multiple
            nullable
            resource="salaryHouses"
            value={allowed?.map(({ salary_house_id }) => salary_house_id) ?? null}
            onChange={(ids: RecordId[] | null) => onChange(chooseSalaryHouses(allowed, ids))}
          />
        </FieldLayout>
        {allowed?.map((entry) => {
          // A house that is not in the store, or has no scales, gets no inputs below the select.
          // Its entry stays in the value.
          const house = salaryHouses.find(({ id }) => id === entry.salary_house_id)
          // The changed entry is found by identity and takes the place of the old one. With
          // entries for houses 4 and 7, a change to 7 gives a new list in which the entry of 4 is
          // still the same object.
          return (
            house?.scales && (
              <AllowedScales
                key={house.id}
                salaryHouse={house}
                allowed={entry}
                onChange={(next) => onChange(allowed.map((each) => (each === entry ? next : each)))}
              />
            )
          )
        })}
      </Flex>
    </FieldNameProvider>
  )
}

interface AllowedScalesProps {
  salaryHouse: SalaryHouse
  allowed: AllowedSalaryHouse
  /**
   * Expects the complete entry, not just what changed, because it replaces the old one.
   */
  onChange: (allowed: AllowedSalaryHouse) => void
}

function AllowedScales({ salaryHouse, allowed, onChange }: AllowedScalesProps) {
  const { attr } = useI18n()
  // Depends on the entry as well as the house, so the steps on offer follow the chosen scales.
  // Without a result both limits are left out, and the row counts one field instead of three.
  const steps = combineSteppedScales(salaryHouse, allowed)
  // A function that returns elements, not a component: a component defined here would be a new one
  // on each render, and React would build its select anew every time. Clearing the select passes
  // null as the step.
  const limitField = (limit: 'min_step' | 'max_step', label: string) => (
    <FieldLayout label={label} optional>
      <SalaryStepSelect
        nullable
        scale={steps}
        value={allowed[limit]}
        onChange={(step: number | null) => onChange(setStepLimit(allowed, limit, step))}
      />
    </FieldLayout>
  )
  // An empty choice of scales is stored as null: [] becomes null, while a list with one key stays
  // that list. The other parts of the entry are copied along.
  return (
    <section aria-label={salaryHouse.title}>
      <Heading element="h5" color="secondary" margin={[1, 0]}>
        {salaryHouse.title}
      </Heading>
      <FieldRow fieldCount={steps ? 3 : 1}>
        <FieldLayout label={attr('allowed_scale_keys')} optional>
          <SalaryScaleSelect
            multiple
            nullable
            salaryHouse={salaryHouse}
            value={allowed.allowed_scale_keys}
            onChange={(keys: string[] | null) =>
              onChange({ ...allowed, allowed_scale_keys: keys?.length ? keys : null })
            }
          />
        </FieldLayout>
        {steps && limitField('min_step', attr('min_scale_step'))}
        {steps && limitField('max_step', attr('max_scale_step'))}
      </FieldRow>
    </section>
  )
}
