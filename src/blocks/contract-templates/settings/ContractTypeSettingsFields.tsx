/*
 * Lays out the settings of a contract type in two groups side by side: when its contracts are made
 * and how long they run, and which records they are tied to. Neither group keeps state of its own.
 * Both read the values of the form around them, so what is filled in decides which explanations
 * and inputs are shown. Field names here are relative to the "settings" section, while values are
 * read from the root of the form.
 */
import { useI18n } from '@/core/i18n/useI18n'
import {
  ContractTypeDefaultValidFromDateType,
  ContractTypeDefaultValidThroughDateType,
} from '@/domain/enums/contracts'
import type { ContractTypeSettings } from '@/domain/records/contracts'
import type { ContractParty } from '@/domain/records/enumKeys'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormValues } from '@/ui/forms/engine/formValues'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { Grid } from '@/ui/primitives/layout/Grid'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { DurationInput } from './DurationInput'

/** The settings of a contract type, within the section "settings" of its form. */
export function ContractTypeSettingsFields() {
  return (
    <Grid columns={1} lg={2} gap={3}>
      <CreationFields />
      <ModelFields />
    </Grid>
  )
}

/** When contracts are made, and from when to when they hold. */
function CreationFields() {
  const { t } = useI18n('modules.contracts.types.form')
  // Undefined as long as the form has no settings, and partial after that, so the checks below use
  // optional chaining: without a value, neither the explainer nor the duration input appears.
  const [settings] = useFormValues<[Partial<ContractTypeSettings>?]>(['settings'])
  const noDate = { label: t('date-null-option'), icon: 'ban' } as const
  return (
    <FormSection sub>
      <FormField name="auto_create_at_booking_or_placement">
        <YesNoSelect
          markdown
          yesLabel={t('auto-create-at-booking-or-placement.yes')}
          yesIcon="bolt-lightning"
          noLabel={t('auto-create-at-booking-or-placement.no')}
          noIcon="hand"
        />
      </FormField>
      {settings?.auto_create_at_booking_or_placement && (
        <InfoMessage markdown message={t('auto-create-at-booking-or-placement.explainer')} />
      )}
      <FormField name="requires_valid_through_date">
        <YesNoSelect
          markdown
          yesLabel={t('requires-valid-through-date.yes')}
          yesIcon="arrow-right-to-arc"
          noLabel={t('requires-valid-through-date.no')}
          noIcon="arrow-right"
        />
      </FormField>
      <FormField name="default_valid_from_date_type">
        <EnumSelect enumeration={ContractTypeDefaultValidFromDateType} nullOption={noDate} />
      </FormField>
      <FormField name="default_valid_through_date_type">
        <EnumSelect enumeration={ContractTypeDefaultValidThroughDateType} nullOption={noDate} />
      </FormField>
      {settings?.default_valid_through_date_type === 'DefaultDuration' && (
        <FormField name="default_contract_duration">
          <DurationInput />
        </FormField>
      )}
    </FormSection>
  )
}

/**
 * Each name is used in three ways: "booking" gives the field is_booking_specific, the text key
 * is-booking-specific and the icon under modelIcons.booking. A new entry needs all three, and the
 * order here is the order on screen.
 */
const models = ['booking', 'placement', 'location', 'role', 'job', 'worker'] as const

/** Which records a contract belongs to, besides its parties. */
function ModelFields() {
  const { t } = useI18n('modules.contracts.types.form')
  // Parties sit beside the settings in the form, not within them. With Worker among them a
  // contract names its worker anyway, so that toggle drops out and five remain; with Client alone,
  // or with no parties yet, all six are shown.
  const [parties] = useFormValues<[(readonly ContractParty[])?]>(['parties'])
  return (
    <FormSection sub title={t('models.title')}>
      <InfoMessage message={t('models.explainer')} />
      {models
        .filter((model) => model !== 'worker' || !parties?.includes('Worker'))
        .map((model) => (
          <Toggle
            key={model}
            name={`is_${model}_specific`}
            label={t(`is-${model}-specific`)}
            labelIcon={modelIcons[model].icon}
            labelIconColor={modelIcons[model].color}
          />
        ))}
    </FormSection>
  )
}
