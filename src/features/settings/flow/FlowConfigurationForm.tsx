/*
 * Edits one flow configuration, or makes a new one when none is given. The stored record is copied
 * into a form, the fields write to that form, and prepareData trims the result before it is sent.
 * Next to the form's own values, the stored settings are passed down separately, so that the
 * settings section can compare what is being chosen with what is already in use.
 */
import { isEmptyObject } from 'es-toolkit'
import { useMemo } from 'react'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { emptyListAsNull } from '@/blocks/settings/emptyListAsNull'
import { modelRegistry } from '@/blocks/settings/modelRegistry'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { useModelForm } from '@/blocks/settings/useModelForm'
import { useI18n } from '@/core/i18n/useI18n'
import { UserType } from '@/domain/enums/people'
import {
  DeclarationApprovalRequiredWhen,
  FlowConfigurationNewWorkerShiftAccess,
  FlowConfigurationVisibility,
  MomentOfRateCalculation,
  OnCallShiftType,
  ShiftFlowPreset,
} from '@/domain/enums/shifts'
import type { MomentOfRateCalculation as Moment } from '@/domain/records/enumKeys'
import type { FlowConfiguration } from '@/domain/records/settings'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { CheckboxList } from '@/ui/inputs/choices/CheckboxList'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { OrderedMultiSelect } from '@/ui/inputs/lists/OrderedMultiSelect'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Paragraph } from '@/ui/primitives/text/Text'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { useEnumOptions } from '@/ui/select/useEnumOptions'

// without settings: all that reads them has an answer of its own for those that aren't there
const newConfiguration: Partial<FlowConfiguration> = {
  title: '',
  filter: { q: [], logic: 'And' },
  is_system_configuration: false,
}

/** The list saves the order: a form may hold an older one. */
const prepareData = ({ settings, sort_order: _, ...flow }: FlowConfiguration) =>
  isEmptyObject(settings) ? flow : { ...flow, settings }

/**
 * The page reads its texts here, the sections below under the same name with '.settings' behind
 * it.
 */
const namespace = 'settings.flow-configuration.form'

/**
 * Without a flowConfiguration the form starts from newConfiguration, and the notices about shifts
 * that exist stay away because nothing is stored yet.
 */
export function FlowConfigurationPage({ flowConfiguration }: { flowConfiguration?: FlowConfiguration }) {
  const { t } = useI18n(namespace)
  useReadPageAfterSync('flowConfigurations', flowConfiguration?.id)
  // Spreading the platform's empty list gives {}, so the fields have an object to write to. If
  // nothing is filled in, it is still {} on saving and prepareData leaves settings out; with
  // settings { momentOfRateCalculation: 'Booking' } they are sent along. sort_order is dropped in
  // both cases. The memo keeps the same copy until flowConfiguration changes; without it, each
  // render would hand the form a new record.
  const form = useModelForm<FlowConfiguration>({
    model: modelRegistry.FlowConfiguration,
    record: useMemo(
      // without settings the platform sends an empty list
      () => flowConfiguration && { ...flowConfiguration, settings: { ...flowConfiguration.settings } },
      [flowConfiguration],
    ),
    defaultValues: newConfiguration,
    resourceOptions: { prepareData },
  })
  // SettingsFields gets the settings from the prop, not from the form, so its comparison is with
  // what was saved and doesn't move along while someone edits.
  return (
    <Page type="Form" icon={flowConfiguration ? 'pencil-alt' : 'plus-circle'}>
      <Form form={form}>
        <FormSection>
          <FormField name="title" labelName="description">
            <TextInput />
          </FormField>
        </FormSection>
        <FormSection title={t('filter.title')} icon="filter">
          <Paragraph>{t('filter.intro')}</Paragraph>
          <ShiftFilterInput name="filter" label={t('filter.title')} hideLabel except={['flow_preset']} />
        </FormSection>
        <SettingsFields stored={flowConfiguration?.settings} />
        <FormActions />
      </Form>
    </Page>
  )
}

/** What is stored counts for shifts that exist. */
function SettingsFields({ stored }: { stored?: FlowConfiguration['settings'] }) {
  const { t } = useI18n(`${namespace}.settings`)
  // The full path is needed here, because this reads from the form as a whole; the fields inside
  // the section below have names relative to settings.
  const moment = useFormData<Moment | null | undefined>('settings.momentOfRateCalculation')
  // Stored settings without a moment count as 'Booking'. So with nothing chosen before, picking
  // 'ShiftCreation' gives true and picking 'Booking' gives false. A cleared moment gives false,
  // and so does a new configuration, which has nothing stored. An empty list from the platform is
  // truthy and has no moment, so it is compared as 'Booking' as well.
  const isOtherMoment = Boolean(stored && moment && moment !== (stored.momentOfRateCalculation ?? 'Booking'))
  // The order matters: the first notice speaks of the fields above it, so moving a field past it
  // changes what the notice says about that field. The second notice follows the moment that is
  // chosen now, with a text of its own for 'ShiftCreation', where the rate may be missing rather
  // than different.
  return (
    <FormSection name="settings" title={t('title')} icon="bezier-curve">
      <ShiftFields />
      {/* what stands above only counts for new shifts */}
      {stored && (
        <InfoMessage
          unimportant
          margin={[3, 0, 0]}
          icon="exclamation-triangle"
          iconColor="attention"
          message={t('in-use.message')}
        />
      )}
      <FormSection sub title={t('rates')} icon={modelIcons.workerRate.icon}>
        <FormField name="momentOfRateCalculation">
          <EnumSelect enumeration={MomentOfRateCalculation} />
        </FormField>
        {isOtherMoment && (
          <InfoMessage
            iconColor="warning"
            message={t(moment === 'ShiftCreation' ? 'in-use.without-rate' : 'in-use.other-rate')}
          />
        )}
      </FormSection>
      <Grid lg={2} gap={5} inline data-wide>
        <WorkerFields />
        <DeclarationFields />
      </Grid>
    </FormSection>
  )
}

/**
 * Choices that count for new shifts only. Taking away the last preset saves null instead of an
 * empty list, as emptyListAsNull is applied to the value; the on-call types have no such step.
 */
function ShiftFields() {
  const { t } = useI18n(`${namespace}.settings`)
  // The options come with wider types than the select needs. The cast holds as long as the values
  // are the keys of the enumeration passed in, so the two must be changed together.
  const presets = useEnumOptions({ enumeration: ShiftFlowPreset }).map(({ value, label, icon, color }) => ({
    value: value as ShiftFlowPreset,
    label: String(label),
    icon: toIconName(icon),
    color,
  }))
  const onCallTypes = useEnumOptions({ enumeration: OnCallShiftType }).map(({ value, label, icon }) => ({
    value: value as OnCallShiftType,
    label,
    icon: toIconName(icon),
  }))
  return (
    <>
      <FormField
        name="allowedShiftFlowPresets"
        label={t('allowed-shift-flow-presets.label')}
        info={t('allowed-shift-flow-presets.info')}
      >
        <OrderedMultiSelect options={presets} transformValue={emptyListAsNull} />
      </FormField>
      <FormField name="allowedOnCallShiftTypes" label={t('allowed-on-call-shift-types')}>
        <CheckboxList options={onCallTypes} />
      </FormField>
    </>
  )
}

/**
 * For labor relations too, an empty choice is saved as null, so that it doesn't read as a list
 * that allows nobody.
 */
function WorkerFields() {
  const { t } = useI18n(`${namespace}.settings`)
  return (
    <FormSection sub title={t('worker')} icon={modelIcons.worker.icon}>
      <FormField
        name="allowedLaborRelations"
        label={t('allowed-labor-relations.label')}
        info={t('allowed-labor-relations.info')}
      >
        <LaborRelationSelect multiple transformValue={emptyListAsNull} />
      </FormField>
      <FormField name="workerCanSeeClientDetails" label={t('worker-can-see-client-details')}>
        <EnumSelect enumeration={FlowConfigurationVisibility} showDescription />
      </FormField>
      <FormField
        name="newWorkerShiftAccess"
        label={t('new-worker-shift-access.label')}
        info={t('new-worker-shift-access.info')}
      >
        <EnumSelect enumeration={FlowConfigurationNewWorkerShiftAccess} />
      </FormField>
    </FormSection>
  )
}

/**
 * Approval can only be asked from two of the user types, clients and staff. The two periods at the
 * end share one input: whole days from 1 up, or null when emptied, so 0 can't be used to switch
 * one off. Each pair holds the name of the field and the start of its text keys:
 * autoDeclareShiftsAfterXDays takes its label from 'auto-declare-shifts-after-x-days.label' and
 * its explanation from the same key with '.info'.
 */
function DeclarationFields() {
  const { t, word } = useI18n(`${namespace}.settings`)
  return (
    <FormSection sub title={t('declarations')} icon={modelIcons.declaration.icon}>
      <FormField name="declarationApprovalRequiredWhen" label={t('declaration-approval.when.label')}>
        <EnumSelect enumeration={DeclarationApprovalRequiredWhen} showDescription />
      </FormField>
      <FormField name="declarationApprovalRequiredFrom" label={t('declaration-approval.from.label')}>
        <EnumSelect beginLabel={word('by')} enumeration={UserType} only={['Client', 'Staff']} />
      </FormField>
      <FormField
        name="workersCannotAccessDeclarations"
        label={t('workers-cannot-access-declarations.label')}
        hideLabel
        info={t('workers-cannot-access-declarations.info')}
      >
        <Toggle label={t('workers-cannot-access-declarations.label')} labelIcon="lock" color="attention" />
      </FormField>
      {(
        [
          ['autoDeclareShiftsAfterXDays', 'auto-declare-shifts-after-x-days'],
          ['autoApproveDeclarationsAfterXDays', 'auto-approve-declarations-after-x-days'],
        ] as const
      ).map(([name, text]) => (
        <FormField key={name} name={name} label={t(`${text}.label`)} info={t(`${text}.info`)} optional>
          <NumberInput
            nullable
            icon="bolt-lightning"
            step={1}
            min={1}
            precision={0}
            beginLabel={word('after')}
            endLabel={word('days')}
          />
        </FormField>
      ))}
    </FormSection>
  )
}
