/*
 * Renders the form section in which the settings of a placement, or the defaults of a placement
 * type, are edited. Limits, breaks, extension, week schedule and expenses show in both cases; the
 * rates show only for a placement itself. The inputs are tied to the form by field name, and the
 * section's own name leads to the settings object. The rate part also reads the client's rate back
 * from the form, since what is filled in there helps decide whether its fields show.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { RateAgreementRateFields } from '@/domain/rates/fields/RateAgreementRateFields'
import { useVatTerms } from '@/domain/rates/fields/vatOfRelation'
import { hasOwnRate } from '@/domain/rates/worker/agreedRate'
import type { RateAgreement } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { WeekScheduleEditor } from '@/domain/weekSchedule/WeekScheduleEditor'
import { FormField } from '@/ui/forms/FormField'
import { FormSection, type FormSectionProps } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { OptionalField } from '@/ui/inputs/OptionalField'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { DeclarableExpensesField } from '../expenses/DeclarableExpensesField'

/**
 * The name goes on to FormSection with the other section props, and is also needed in full to read
 * the client's rate from the form. With isDefaultSettings the rate fields are not rendered, so
 * clientRateFollows, roleId and typeId then have no effect.
 */
interface PlacementSettingsSectionProps extends FormSectionProps {
  /** Of the settings in the form. */
  name: string
  /** They are what placements of a type start from, without rates of their own. */
  isDefaultSettings?: boolean
  /** What the client pays follows from the worker's rate, so that nothing can be agreed on it. */
  clientRateFollows?: boolean
  /** Of the placement: its rules bound what the worker earns. */
  roleId?: RecordId | null
  /** Of the placement: it says whether the worker earns wages. */
  typeId?: RecordId | null
}

const namespace = 'modules.placements.settings'

/** The rules of a placement: its hours and breaks, its week, its expenses and its rates. */
export function PlacementSettingsSection({
  isDefaultSettings,
  clientRateFollows,
  roleId,
  typeId,
  ...section
}: PlacementSettingsSectionProps) {
  const { t, word } = useI18n(namespace)
  // The section props are spread after the icon and title, so a caller that passes either one
  // replaces the standard. The number of days to extend with is a whole number from 1 to 365 or
  // null; a new placement with null there gets no last day.
  return (
    <FormSection icon="cogs" title={word('settings')} {...section}>
      {isDefaultSettings && <Markdown source={t('intro.default-settings')} />}
      <HourLimitFields />
      <FieldRow>
        <FormField name="min_minutes_breaktime_per_shift" optional>
          <BreaktimeInput nullable />
        </FormField>
        <FormField name="max_minutes_breaktime_per_shift" optional>
          <BreaktimeInput nullable />
        </FormField>
      </FieldRow>
      <FormField name="auto_extend_with_x_days" info={t('info.auto-extends-with-x-days')} optional>
        <NumberInput
          nullable
          icon="calendar-plus"
          min={1}
          max={365}
          step={1}
          precision={0}
          beginLabel={word('with')}
          endLabel={word('days')}
        />
      </FormField>
      {/* as wide as it is once the week's table shows */}
      <div data-wide>
        <FormSection sub title={t('week-schedule')} icon="calendar-week">
          <OptionalField name="week_schedule" toggleLabel={t('week-schedule-toggle')} hideLabel>
            <WeekScheduleEditor hideNumberOfWorkers autoApply formSection={{ sub: true, padding: 0 }} />
          </OptionalField>
        </FormSection>
      </div>
      <FormSection sub title={t('expenses')} icon={modelIcons.declaration.icon}>
        <DeclarableExpensesField name="declaration_settings" context="Placement" />
      </FormSection>
      {!isDefaultSettings && (
        <PlacementRateFields {...{ name: section.name, clientRateFollows, roleId, typeId }} />
      )}
    </FormSection>
  )
}

/**
 * Each limit may be left empty, and a list of the placement's properties then leaves it out.
 */
function HourLimitFields() {
  const { t, word } = useI18n(namespace)
  // Shared by the three inputs: at least 1 hour, in up to two decimals, so 37.5 fits. The week
  // adds a maximum of 168, which is 7 times 24, and the shift one of 24; the total for a placement
  // has no upper bound here.
  const hours = { nullable: true, precision: 2, min: 1, endLabel: word('hours') }
  return (
    <>
      <FormField name="max_hours_in_placement" info={t('info.max-hours-in-placement')} optional>
        <NumberInput {...hours} icon="star" />
      </FormField>
      <FieldRow>
        <FormField name="max_hours_per_week" optional>
          <NumberInput {...hours} icon="calendar-week" max={168} />
        </FormField>
        <FormField name="max_hours_per_shift" optional>
          <NumberInput {...hours} icon="calendar-day" max={24} />
        </FormField>
      </FieldRow>
    </>
  )
}

/**
 * Kept as a component of its own, so that its hooks run only where rates are shown and not for
 * default settings.
 */
function PlacementRateFields({
  name,
  clientRateFollows,
  roleId,
  typeId,
}: Pick<PlacementSettingsSectionProps, 'name' | 'clientRateFollows' | 'roleId' | 'typeId'>) {
  const t = useBundleTranslator(namespace)
  // Without a type, or while it isn't in the store, the labour relation is undefined. The terms go
  // to the worker's rate only.
  const vatTerms = useVatTerms(useSyncModel('placementTypes', typeId)?.labor_relation)
  // Read by its full path, and live from the form. When the client's rate follows the worker's,
  // the explanation shows, with the fields below it only as long as hasOwnRate holds for this
  // value; once it no longer does, the fields go and the explanation stays. When the rate doesn't
  // follow, the fields show whatever the value is.
  const clientRate = useFormData<RateAgreement | null>(`${name}.rate_agreement_for_client`)
  return (
    <>
      <FormSection sub title={t('rates.for-worker')} icon={modelIcons.worker.icon}>
        <RateAgreementRateFields
          name="rate_agreement_for_worker"
          modelType="Placement:WorkerRate"
          vatTerms={vatTerms}
          roleId={roleId}
        />
      </FormSection>
      <FormSection sub title={t('rates.for-client')} icon={modelIcons.client.icon}>
        {clientRateFollows && <Markdown source={t('rates.client-rate-follows')} />}
        {/* one that was agreed earlier can be taken off */}
        {(!clientRateFollows || hasOwnRate(clientRate)) && (
          <RateAgreementRateFields name="rate_agreement_for_client" modelType="Placement:ClientRate" />
        )}
      </FormSection>
    </>
  )
}
