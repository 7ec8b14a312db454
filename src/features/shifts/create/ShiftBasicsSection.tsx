/*
 * Renders the fields that decide where shifts run, for which role and under which flow
 * configuration, both for new shifts and for existing ones. The settled values, the current
 * configuration and those that match come from one hook, and the section derives from them which
 * fields and notices show. Staff see the flow fields and may choose between configurations;
 * clients see neither, so a problem with the flow reaches them through the role field or the
 * notice. The labour relation and the flow have small components of their own, which render only
 * once there is a configuration.
 */
import { useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { LaborRelation } from '@/domain/enums/people'
import { ShiftAudience } from '@/domain/enums/shifts'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useResourceSelectOptions } from '@/domain/select/useResourceSelectOptions'
import { listLaborRelations } from '@/domain/shifts/flowConfigurations'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { FormField } from '@/ui/forms/FormField'
import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { NoFlowNotice } from './NoFlowNotice'
import { NothingToChooseNotice } from './NothingToChooseNotice'
import { ShiftFlowPresetRadioCards } from './ShiftFlowPresetRadioCards'
import {
  hasFlow,
  hasRatesAtCreation,
  lacksPool,
  listAudiences,
  listFlowPresets,
  type ShiftBasics,
} from './settleBasics'
import { useSettledBasics } from './useSettledBasics'
import type { PoolOption } from './useShiftPoolOptions'

interface ShiftBasicsSectionProps extends Omit<FormSectionProps, 'children'> {
  /** The shifts exist already. */
  edit?: boolean
  /** Offers the locations of this client only. */
  clientId?: RecordId | null
}

const namespace = 'components.shifts.create-shifts'

/** Where, what and under which rules shifts run. */
export function ShiftBasicsSection({
  name = 'shift_attributes',
  edit = false,
  clientId,
  ...section
}: ShiftBasicsSectionProps) {
  const { t } = useI18n(namespace)
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { values, configuration, matching, poolOptions } = useSettledBasics(name, edit)
  // May be empty, which counts as fitting below, so a form without a configuration isn't treated
  // as one that holds an outdated one.
  const configurationId = values.flow_configuration_id
  const fits = !configurationId || matching.some(({ id }) => id === configurationId)
  // of shifts that exist, that of an earlier place or role stays until someone chooses another
  const hasChoice = matching.length > 1 || (edit && !fits)
  // Undefined for clients and for new shifts, so that only staff who edit have their configuration
  // tied to what is offered. They are also the ones who can see the field for it when it no longer
  // fits.
  const configurationPath = isStaff && edit ? `${name}.flow_configuration_id` : undefined
  useOfferedChoice({ path: configurationPath, value: configurationId }, fits)
  // State takes its initial value on the first render only, so this stays the id that the section
  // was opened with while configurationId moves on. Without it there would be nothing to compare
  // with in the next line.
  const [storedId] = useState(configurationId)
  const hasNewRules = edit && !isStaff && configurationId !== storedId
  // a client who moves shifts gets the rules of their new place or role: there may be none, or no pool for them
  const cannotMove = hasNewRules && (!hasFlow(configuration) || lacksPool(values))
  // The problem sits on the role even when the location caused it. Once the move is possible again
  // the message is undefined, so this has to be called on each render and not just when something
  // is wrong.
  useFieldProblem(`${name}.role_id`, cannotMove ? t('no-flow.title') : undefined)
  // With edit, staff get the notice only if nothing matches: configuration 4 with no matches shows
  // it, while 4 with only 6 matching shows the field to choose 6 instead. New shifts wait until
  // both location and role are chosen, as a form that was just opened has no flow yet either.
  const cannotRun = edit
    ? cannotMove || (isStaff && !fits && !matching.length)
    : values.location_id && values.role_id && !hasFlow(configuration)
  // Clients have no field to choose a pool in, so for them a lacking pool is told in the same way
  // as a lacking flow. Staff can still fill it in, and see no notice for it.
  const lacksFlow = cannotRun || (!isStaff && values.role_id && lacksPool(values))
  return (
    <FormSection title={t('sections.basics')} icon="caret-square-down" {...section} name={name}>
      <FieldRow>
        <FormField name="location_id">
          <LocationSelect requiredRole="Edit" clientId={clientId} />
        </FormField>
        <FormField name="role_id">
          <ResourceSelect resource="roles" keepsFirst={edit} isForNew={!edit} />
        </FormField>
      </FieldRow>
      {isStaff && !edit && <NothingToChooseNotice />}
      {lacksFlow && <NoFlowNotice isStaff={isStaff} />}
      {isStaff && hasChoice && (
        <FormField name="flow_configuration_id">
          <ResourceSelect resource="flowConfigurations" ids={matching.map(({ id }) => id)} />
        </FormField>
      )}
      {configuration && <LaborRelationField configuration={configuration} isForNew={!edit} />}
      {isStaff && configuration && (
        <FlowFields {...{ values, configuration, poolOptions }} showsConfiguration={!hasChoice} />
      )}
    </FormSection>
  )
}

interface LaborRelationFieldProps {
  configuration: FlowConfiguration
  isForNew: boolean
}

/**
 * The hooks come before the early return, because React needs them in the same order on each
 * render, also when the field is hidden. The field is left out when rates aren't set at creation,
 * or when exactly one relation is allowed and there is nothing to choose.
 */
function LaborRelationField({ configuration, isForNew }: LaborRelationFieldProps) {
  const current = useFormData<LaborRelation | null | undefined>(useFieldName('labor_relation'))
  // offered as long as the form is open, also after a look at another one
  const [stored] = useState(isForNew ? null : current)
  // For new shifts the stored relation is null, so only what the configuration and the settings
  // allow is offered. For existing ones the relation from the first render is passed along.
  const allowed = listLaborRelations(configuration, useLaborRelations(), stored)
  if (!hasRatesAtCreation(configuration) || allowed.length === 1) return null
  return (
    <FormField name="labor_relation">
      <EnumSelect enumeration={LaborRelation} only={allowed} />
    </FormField>
  )
}

interface FlowFieldsProps {
  values: ShiftBasics
  configuration: FlowConfiguration
  poolOptions: readonly PoolOption[]
  /** Nothing else says which configuration it is. */
  showsConfiguration: boolean
}

/** How the shifts get filled, and to whom they are offered. */
function FlowFields({ values, configuration, poolOptions, showsConfiguration }: FlowFieldsProps) {
  const { t } = useI18n(namespace)
  // Used for its way of naming a pool only, hence the empty list of ids. The options themselves
  // come from poolOptions.
  const { getDisplayValue: namePool } = useResourceSelectOptions({ resource: 'pools', ids: [] })
  const presets = listFlowPresets(configuration)
  const { title, is_system_configuration } = configuration
  // Shown as info with the preset field, and only when no configuration field shows beside it, so
  // the title of the configuration isn't told twice.
  const info = t(is_system_configuration ? 'follows-system-configuration' : 'follows-configuration', {
    title,
  })
  // Each field depends on the one before it: the Planner preset takes away the audience, and the
  // pool shows only for the audience Pool. A pool chosen earlier is thus out of sight after a
  // switch to Planner.
  return (
    <>
      {presets.length > 0 && (
        <FormField name="flow_preset" info={showsConfiguration && info}>
          <ShiftFlowPresetRadioCards only={presets} />
        </FormField>
      )}
      {values.flow_preset !== 'Planner' && (
        <>
          <FormField name="audience">
            <EnumRadioCardSelect enumeration={ShiftAudience} only={listAudiences(configuration)} />
          </FormField>
          {values.audience === 'Pool' && (
            <FormField name="audience_pool_id">
              <Select options={poolOptions} getDisplayValue={namePool} />
            </FormField>
          )}
        </>
      )}
    </>
  )
}
