/*
 * Edits a margin formula: its title, labor relation, source rate and shift filter, and the
 * configuration with the steps from the worker's rate to the client's. The source rate chosen in
 * the form decides which steps the editor offers. On the way to being stored, the steps are
 * completed once more against the components known at that moment, so a formula can be saved with
 * other steps than it was loaded with.
 */
import { z } from 'zod/v3'
import { DeclarableExpensesField } from '@/blocks/expenses/DeclarableExpensesField'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { SettingsSection } from '@/blocks/settings/SettingsSection'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { MarginFormulaSourceRate } from '@/domain/finance/enums'
import type { MarginFormula } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { MarginFormulaMediationEditor } from './MarginFormulaMediationEditor'
import { completeEntries, listMarginComponents } from './mediationOrder'

/**
 * Only the title is required here; the steps are put right while the data is prepared, not
 * rejected.
 */
const schema = z.object({ title: z.string().min(1) })

/** Without a model it makes a new formula. */
export function MarginFormulaForm({ model }: { model: MarginFormula | null }) {
  const { t } = useI18n('settings.margin-formulas.form')
  // The store hook runs on each render, so the function handed over knows the components of the
  // latest one, including those that arrived while the form was open.
  const form = useSettingsRecordForm<MarginFormula>('marginFormulas', {
    model,
    prepareData: useStoreShownSteps(),
    toastMessage: t(model ? 'updated' : 'created'),
    initialData: model ?? newFormula,
    validation: schema,
  })
  return (
    <Form form={form}>
      <SettingsSection xl={2}>
        <FormSection>
          <FormField name="title">
            <TextInput />
          </FormField>
          <FormField name="labor_relation" optional>
            <LaborRelationSelect nullable />
          </FormField>
          <FormField name="source_rate">
            <EnumRadioCardSelect enumeration={MarginFormulaSourceRate} />
          </FormField>
        </FormSection>
        <FormSection title={t('filter.title')} icon="filter">
          <ShiftFilterInput name="shift_filter" label={t('filter.label')} bookedShifts />
        </FormSection>
      </SettingsSection>
      <ConfigurationSection isInUse={Boolean(model)} />
      <FormActions />
    </Form>
  )
}

/** Components may have come or gone since the formula was made: what is shown is stored. */
function useStoreShownSteps() {
  const costComponents = useSyncResource('costComponents')
  // Leaves the form data as it is and returns a copy with other steps.
  return (formula: MarginFormula): MarginFormula => {
    const { client_rate_components: stored } = formula.configuration
    // Stored steps 1, 4 and 2 become 1 and 4 for a client's rate when 2 is a surcharge, since that
    // rate has it included. Steps 4 and 99 become 1, 2 and 4 for a worker's rate: 99 has no
    // component, and the salary is put in front. Null stays null.
    const steps = stored && completeEntries(stored, listMarginComponents(costComponents, formula.source_rate))
    // without any steps the client pays what the worker earns, also once there are components for it
    const client_rate_components = steps?.length ? steps : null
    return { ...formula, configuration: { ...formula.configuration, client_rate_components } }
  }
}

/**
 * What a new formula starts with. The title is missing, so it has to be entered before the formula
 * can be saved.
 */
const newFormula: Partial<MarginFormula> = {
  source_rate: 'WorkerRate',
  configuration: {
    mediation_is_visible_for_clients: false,
    display_client_rate_including_vat: false,
    // the salary is added to it: a component for it may be made while a margin is being entered
    client_rate_components: [],
    declaration_settings: { declarable_expenses: [] },
  },
}

/**
 * Counts as in use once the formula has been stored, whether or not a shift has it; the message in
 * the section is shown on that ground alone.
 */
function ConfigurationSection({ isInUse }: { isInUse: boolean }) {
  const { t, attr } = useI18n('settings.margin-formulas.form')
  // Taken from the texts of the shift rates, so that the message calls the action by the name it
  // has there.
  const recalculate = useBundleTranslator('components.create-shifts.details.rates')('recalculate-rates')
  // Follows the choice in the form and not the stored record, so the editor changes its steps as
  // soon as another source rate is picked.
  const sourceRate = useFormData<MarginFormulaSourceRate>('source_rate')
  // The fields inside are named relative to the configuration, which is why their names match the
  // keys of the configuration in a new formula.
  return (
    <FormSection name="configuration" title={t('configuration.title')} icon="cogs">
      <FormField name="mediation_is_visible_for_clients" info={t('mediation-is-visible.info')}>
        <YesNoSelect
          markdown
          yesLabel={t('mediation-is-visible.yes')}
          noLabel={t('mediation-is-visible.no')}
        />
      </FormField>
      <Toggle
        name="display_client_rate_including_vat"
        label={attr('display_client_rate_including_vat')}
        labelIcon="badge-percent"
      />
      <SettingsSection sub lg={2}>
        <FormSection sub title={t('mediation.title')} icon="plus-hexagon">
          {isInUse && (
            <InfoMessage
              unimportant
              icon="exclamation-triangle"
              iconColor="attention"
              message={t('mediation.in-use', { action: recalculate })}
            />
          )}
          <MarginFormulaMediationEditor name="client_rate_components" sourceRate={sourceRate} />
        </FormSection>
        <FormSection sub title={t('declarable-expenses.title')} icon="car-building">
          <DeclarableExpensesField name="declaration_settings" context="MarginFormula" />
        </FormSection>
      </SettingsSection>
    </FormSection>
  )
}
