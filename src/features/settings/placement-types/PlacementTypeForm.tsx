/*
 * Makes the form in which a placement type is added or changed. The record is laid over a set of
 * defaults, and the fields then read and write the result by name until the form is submitted as a
 * whole. Placements from the store tell KindField whether the type is in use, and KindField hands
 * the select of the labor relation the props that go with that. The part about manual placements
 * is a component of its own that listens to its own toggle.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { PlacementSettingsSection } from '@/blocks/placements/PlacementSettingsSection'
import { PlacementMode } from '@/blocks/placements/placementMode'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { KindField } from '@/blocks/settings/KindField'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { LaborRelation } from '@/domain/enums/people'
import type { PlacementType } from '@/domain/records/shifts'
import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useFormData } from '@/ui/forms/useFormData'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Markdown } from '@/ui/primitives/text/Markdown'

const namespace = 'components.placements.placement-types.form'

/**
 * Two fields have a rule here: a title of five characters passes, one of four does not. The
 * filters, toggles and default settings are not mentioned, and buildInitialData gives a new type
 * no labor relation to start with.
 */
const validation = z.object({ title: z.string().min(5), labor_relation: LaborRelation.schema })

/** Without a placement type it makes a new one. */
export function PlacementTypeForm({ placementType }: { placementType?: PlacementType }) {
  const { t } = useI18n(namespace)
  // The memo keeps the initial data one and the same object for as long as the record is; without
  // it, buildInitialData would hand over a new object on every render.
  const form = useSettingsRecordForm<PlacementType>('placementTypes', {
    model: placementType,
    initialData: useMemo(() => buildInitialData(placementType), [placementType]),
    validation,
  })
  // For a new type no resource is named. The comparison alone would not be enough there: the id is
  // then undefined, and so equal to the placement_type_id of a placement that lacks one.
  const hasPlacements = useOptionalSyncResource(placementType && 'placements').some(
    ({ placement_type_id }) => placement_type_id === placementType?.id,
  )
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="title">
          <TextInput />
        </FormField>
        <KindField name="labor_relation" isInUse={hasPlacements}>
          {(lock) => <LaborRelationSelect {...lock} />}
        </KindField>
      </FormSection>
      <FormSection title={t('shift-filter.title')} icon="filter">
        <ShiftFilterInput
          name="shift_filter"
          label={t('shift-filter.label')}
          info={t('shift-filter.info')}
          optional
          bookedShifts
        />
      </FormSection>
      <FormSection title={t('section.automatic')} icon={PlacementMode.enum.Automatic.icon}>
        <Markdown source={t('automatic.intro')} />
        <Toggle
          name="allow_automatic_placement"
          label={t('automatic.allow')}
          labelIcon={PlacementMode.enum.Automatic.icon}
        />
      </FormSection>
      <ManualPlacementSections />
      <FormSection title={t('sections.contracts')} icon="signature">
        <FormField name="required_contracts">
          <FilterQueryInput type="Contract" />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * The order of the spreads matters. Defaults come first, so a record with allow_manual_placement
 * false keeps its false. The default settings come last, because they have to replace what the
 * record brought along: an empty list spreads into an object without keys, and so does undefined,
 * while { max_hours_per_week: 32 } comes out with the same content.
 */
const buildInitialData = (type?: PlacementType): Partial<PlacementType> => ({
  shift_filter: { q: [], logic: 'And' },
  allow_automatic_placement: true,
  allow_manual_placement: true,
  ...(type && modelToFormData(type)),
  // without settings the platform sends an empty list
  default_placement_settings: { ...type?.default_placement_settings },
})

/**
 * Stands apart from PlacementTypeForm because that one renders the Form and is therefore outside
 * it; from here, useFormData is called within the form.
 */
function ManualPlacementSections() {
  const { t } = useI18n(namespace)
  // False, null and undefined all hide the default settings. Hiding takes away the inputs and does
  // not clear default_placement_settings, so the values are still there when the toggle goes back
  // on, or when the form is saved with it off.
  const isAllowed = useFormData<boolean | null | undefined>('allow_manual_placement')
  return (
    <>
      <FormSection title={t('section.manual')} icon={PlacementMode.enum.Manual.icon}>
        <Markdown source={t('manual.intro')} />
        <Toggle
          name="allow_manual_placement"
          label={t('manual.allow')}
          labelIcon={PlacementMode.enum.Manual.icon}
        />
      </FormSection>
      {isAllowed && (
        <PlacementSettingsSection
          isDefaultSettings
          name="default_placement_settings"
          title={t('section.default-settings')}
        />
      )}
    </>
  )
}
