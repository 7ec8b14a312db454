/*
 * Builds the form that makes or changes a salary house. The main component sets up the form with
 * its initial data, its schema and a last step that prepares the versions. The smaller components
 * below it take no values from it except the saved house: they read the current form data
 * themselves, and the notices among them render nothing until their condition holds. The rate type
 * steers most of it: it shows or hides the scales, and the versions and holidays wait until one is
 * chosen.
 */
import { isEqual } from 'es-toolkit'
import { useStore } from 'jotai'
import { useMemo, useState } from 'react'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { SchemaTableEditor } from '@/blocks/settings/SchemaTableEditor'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { isEmptyFilter } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { uniqueId } from '@/core/util/uniqueId'
import { SalaryHouseRateType, SalaryHouseTarget } from '@/domain/finance/enums'
import { getActiveVersion } from '@/domain/rates/rules/versions'
import { useDefaultLaborRelation } from '@/domain/rates/worker/useDefaultLaborRelation'
import type { SalaryHouse, SalaryHouseVersion } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { FormContext, type FormContextValue, useEnclosingForm } from '@/ui/forms/engine/context'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useFormData } from '@/ui/forms/useFormData'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { BookedWithoutHouseNotice } from './BookedWithoutHouseNotice'
import { HolidaySurchargesEditor } from './holidays/HolidaySurchargesEditor'
import { NoClientFormulaNotice } from './NoClientFormulaNotice'
import { NoSalaryComponentNotice } from './NoSalaryComponentNotice'
import { useSalaryScaleAttributes } from './scales/useSalaryScaleAttributes'
import { useIsAgreed, useLostScaleRates, useScaleRemoval } from './scales/useScaleUsage'
import { useSalaryHouseSchema } from './useSalaryHouseSchema'
import { SalaryHouseVersionsEditor } from './versions/SalaryHouseVersionsEditor'
import { placeMovedVersions } from './versions/versionTabs'

/**
 * Clients with a house pay its surcharges instead of the worker's. Rates by shift type have to say so: without that
 * their additional rates, which only such surcharges use, don't count.
 */
const withOwnSurcharges = (version: SalaryHouseVersion): SalaryHouseVersion =>
  version.rate_agreement?.type === 'ShiftTypeSet'
    ? { ...version, rate_agreement: { ...version.rate_agreement, apply_worker_rate_surcharges: 'None' } }
    : version

interface SalaryHouseFormProps {
  /** None for a new one. */
  salaryHouse?: SalaryHouse
  /**
   * Only counts for a new house: an existing one brings its own target.
   */
  target?: SalaryHouseTarget
}

/** Makes or changes a salary house, with all its versions. */
export function SalaryHouseForm({ salaryHouse, target = 'WorkerRate' }: SalaryHouseFormProps) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const laborRelation = useDefaultLaborRelation()
  // A new house starts with one empty version and without a rate type, so the dated fields stay
  // away until a type is chosen. The memo keeps the same object between renders as long as the
  // house, target and labor relation stay the same.
  const initialData = useMemo(
    (): Partial<SalaryHouse> =>
      salaryHouse
        ? modelToFormData(salaryHouse)
        : { target, labor_relation: laborRelation, scales: null, versions: [{}], holiday_surcharges: [] },
    [salaryHouse, target, laborRelation],
  )
  const form = useSettingsRecordForm<Partial<SalaryHouse>>('salaryHouses', {
    model: salaryHouse,
    initialData,
    // Moved versions are placed first, against the saved ones or an empty list for a new house.
    // Then, for clients only, each version with rates by shift type gets 'None' for the worker's
    // surcharges, whatever it held before. Copies are made, so the form data stay as they are.
    // Data without versions don't get the key added.
    prepareData: (house) => ({
      ...house,
      ...(house.versions && {
        versions: placeMovedVersions(house.versions, salaryHouse?.versions ?? []).map((version) =>
          house.target === 'ClientRate' ? withOwnSurcharges(version) : version,
        ),
      }),
    }),
    validation: useSalaryHouseSchema(),
  })
  return (
    <FormPanel form={form}>
      <FormSection>
        <FormField name="target">
          <EnumRadioCardSelect enumeration={SalaryHouseTarget} />
        </FormField>
        <NoSalaryComponentNotice />
        <NoClientFormulaNotice />
        <FieldRow>
          <FormField name="title">
            <TextInput />
          </FormField>
          <FormField name="labor_relation">
            <LaborRelationSelect />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormSection title={t('filter')} icon="filter">
        <FilterField />
      </FormSection>
      <FormSection title={t('rate.title')} icon="circle-euro">
        <FormField name="rate_type" label={t('rate-type')}>
          <EnumRadioCardSelect enumeration={SalaryHouseRateType} />
        </FormField>
        <ScalesField salaryHouse={salaryHouse} />
        <ScalesInUseNotice salaryHouse={salaryHouse} />
        <NotAgreedNotice salaryHouse={salaryHouse} />
        <ScaleSurchargesNotice />
        <OwnSurchargesNotice />
      </FormSection>
      <DatedFields salaryHouse={salaryHouse} />
    </FormPanel>
  )
}

function FilterField() {
  const t = useBundleTranslator('modules.salary-houses.form')
  // Follows the target in the form, not the saved one, so the filter changes along when another
  // target is picked.
  const paysWorkers = useFormData('target') === 'WorkerRate'
  return (
    <ShiftFilterInput name="shift_filter" label={t('shift-filter')} bookedShifts paysWorkers={paysWorkers} />
  )
}

/** Who is paid by a scale or a step that goes has no rate any more. */
function ScalesInUseNotice({ salaryHouse }: Pick<SalaryHouseFormProps, 'salaryHouse'>) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const rate_type = useFormData<SalaryHouseRateType | undefined>('rate_type')
  const scales = useFormData<SalaryHouse['scales']>('scales')
  // The rate type goes along because scales stay in the form data under another type: the scales
  // alone wouldn't show that they are no longer used.
  const count = useLostScaleRates(salaryHouse, { rate_type, scales })
  if (!count) return null
  return <InfoMessage iconColor="warning" message={t('scales.in-use.all-agreements', { count })} />
}

/** A new house for some clients changes nobody's wage by itself: agreements name the house that they follow. */
function NotAgreedNotice({ salaryHouse }: Pick<SalaryHouseFormProps, 'salaryHouse'>) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const paysWorkers = useFormData('target') === 'WorkerRate'
  const hasScales = useFormData('rate_type') === 'Scales'
  // Asked before the return below, as hooks have to run in the same order on every render.
  const isAgreed = useIsAgreed(salaryHouse)
  if (!paysWorkers || !hasScales || isAgreed) return null
  return <InfoMessage iconColor="attention" message={t('scales.not-agreed')} />
}

/** Rates that are agreed in another way take their surcharges from another house, if there is one for all shifts. */
function ScaleSurchargesNotice() {
  const t = useBundleTranslator('modules.salary-houses.form')
  const hasScales = useFormData('rate_type') === 'Scales'
  const target = useFormData<SalaryHouse['target']>('target')
  const laborRelation = useFormData<SalaryHouse['labor_relation']>('labor_relation')
  // The other house must be for the same target and labor relation, have no filter or an empty
  // one, and have an active version. One that only covers some shifts doesn't take this notice
  // away.
  const hasOtherHouse = useSyncResource('salaryHouses').some(
    (house) =>
      house.rate_type !== 'Scales' &&
      house.target === target &&
      house.labor_relation === laborRelation &&
      (!house.shift_filter || isEmptyFilter(house.shift_filter)) &&
      getActiveVersion(house),
  )
  if (!hasScales || hasOtherHouse) return null
  return <InfoMessage unimportant message={t('scales.surcharges')} />
}

/** Whoever only fills in dearer holidays would no longer charge for nights and weekends. */
function OwnSurchargesNotice() {
  const t = useBundleTranslator('modules.salary-houses.form')
  if (useFormData('target') !== 'ClientRate') return null
  return <InfoMessage iconColor="attention" message={t('own-surcharges')} />
}

/**
 * A function, because one shared object would give every new scale the same key.
 */
const createScale = () => ({ key: uniqueId(), title: '', has_steps: true })

/** Once shown it stays in the form: scales that were filled in are saved under another rate type too. */
function ScalesField({ salaryHouse }: Pick<SalaryHouseFormProps, 'salaryHouse'>) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const attributes = useSalaryScaleAttributes()
  const isShown = useFormData('rate_type') === 'Scales'
  // Remembers that the scales were shown at least once. A house that opens with scales starts at
  // true; another one renders nothing here until scales are chosen, and from then on the field is
  // only hidden.
  const [wasShown, setWasShown] = useState(isShown)
  // Set while rendering, so React renders again at once with the new value. The check on wasShown
  // keeps this from looping.
  if (isShown && !wasShown) setWasShown(true)
  const form = useEnclosingForm('ScalesField')
  const store = useStore()
  const confirmRemoval = useScaleRemoval(salaryHouse)
  // Kept between renders: a new context value each time would make all hidden fields render again.
  const formOfHidden = useMemo(() => withoutHolds(form), [form])
  if (!wasShown) return null
  // Hidden instead of removed, and with the same elements in both cases. Only the context value
  // changes, so the editor stays mounted and keeps its state when the rate type goes back and
  // forth.
  return (
    <div hidden={!isShown}>
      <FormContext value={isShown ? form : formOfHidden}>
        <FormField name="scales">
          <SchemaTableEditor
            name="scales"
            attributes={attributes}
            newRowData={createScale}
            newRowButtonLabel={t('add-scale')}
            confirmRemoval={(position) => {
              // Read from the store at the moment of removal, so the position is looked up in the
              // current scales and this component needn't render on each change to them. Without a
              // scale at that position, undefined is passed on.
              const { scales } = store.get(form.atoms.formDataSelector) as Partial<SalaryHouse>
              return confirmRemoval(scales?.[position])
            }}
          />
        </FormField>
      </FormContext>
    </div>
  )
}

/** A mistake that nobody can see or mend doesn't turn the submit down. */
const withoutHolds = (form: FormContextValue): FormContextValue => ({
  ...form,
  // Input and path still reach the form, but the reason to hold is replaced by undefined.
  // Everything else comes from the same form, so hidden fields go on reading and writing the same
  // data.
  holdField: (input, path) => form.holdField(input, path, undefined),
})

/** What the house pays and when, as soon as it is known in which way. */
function DatedFields({ salaryHouse }: Pick<SalaryHouseFormProps, 'salaryHouse'>) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const rateType = useFormData<SalaryHouseRateType | null | undefined>('rate_type')
  if (!rateType) return null
  // A new house has no saved rate type and counts as 'Scales' here, so it can get the notice, and
  // so can a house saved with scales. One saved under another type never does. The notice itself
  // stays away while the form says 'Scales'. Holidays can have additional rates only under the
  // other types, and are compared with the saved ones only if there is a saved house.
  return (
    <>
      {(salaryHouse?.rate_type ?? 'Scales') === 'Scales' && <BookedWithoutHouseNotice />}
      <SalaryHouseVersionsEditor currentSalaryHouse={salaryHouse} />
      <FormSection title={t('holiday-surcharges')} icon="hat-santa">
        <FormField name="holiday_surcharges" hideLabel>
          <HolidaySurchargesEditor allowAdditionalRates={rateType !== 'Scales'} />
        </FormField>
        {salaryHouse && <ChangedHolidaysNotice salaryHouse={salaryHouse} />}
      </FormSection>
    </>
  )
}

/** Work on these days may have been booked and paid already. */
function ChangedHolidaysNotice({ salaryHouse }: { salaryHouse: SalaryHouse }) {
  const t = useBundleTranslator('modules.salary-houses.form')
  const holidays = useFormData<SalaryHouse['holiday_surcharges']>('holiday_surcharges')
  // A missing list equals an empty one, so null against [] gives no notice. The lists are compared
  // by content and order: putting a changed surcharge back makes the notice go away again.
  if (isEqual(holidays ?? [], salaryHouse.holiday_surcharges ?? [])) return null
  return <InfoMessage icon="exclamation-triangle" iconColor="attention" message={t('holidays-in-use')} />
}
