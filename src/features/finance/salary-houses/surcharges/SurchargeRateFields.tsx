/*
 * Shows the form fields for what a surcharge pays, once for normal work and once for being on
 * call. Both use the same value field, told apart by a prefix for the field names, and a mode that
 * decides between an amount and a percentage. The fields read and write the surrounding form
 * directly, so they work only inside one whose data has the surcharge and its modes. Under the
 * value an example works out what the input makes of a fixed hourly rate, so that the meaning of
 * the number is visible while typing.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { formatCurrency } from '@/ui/money'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Select } from '@/ui/select/Select'
import type { ValueMode, ValueModes } from './surchargeValue'

const texts = 'components.salary.surcharges.editor-modal'

export interface SurchargeRateFieldsProps {
  /** Offers the tenant's additional rates in place of the base rate. */
  allowAdditionalRates?: boolean
  /** Only surcharges before it in the list are replaced or added to: a holiday's comes after all others. */
  followsOrder?: boolean
  sub?: boolean
}

/** What a surcharge pays, in a form that holds a surcharge with its `ValueModes`. */
export function SurchargeRateFields({ allowAdditionalRates, followsOrder, sub }: SurchargeRateFieldsProps) {
  const t = useBundleTranslator(texts)
  // Read from the whole form's data. Without an on-call mode its value and additional rate aren't
  // shown, while the normal mode has no empty choice.
  const { mode, on_call_mode } = useFormData<ValueModes>()
  return (
    <FormSection transparent sub={sub} title={t('rate')} icon="coins">
      {allowAdditionalRates && <AdditionalRateField name="additional_rate_key" />}
      <FieldRow>
        <FormField name="mode" label={t('fields.mode')}>
          <Select options={useModeOptions()} />
        </FormField>
        <ValueField mode={mode} prefix="" allowAdditionalRates={allowAdditionalRates} />
      </FieldRow>
      <CumulativeField followsOrder={followsOrder} />
      <FormSection sub title={t('on-call-rate')} icon={modelIcons.onCall.icon}>
        <FieldRow>
          <FormField name="on_call_mode" label={t('fields.mode')}>
            <Select options={[{ value: null, label: t('mode.not-set'), icon: 'ban' }, ...useModeOptions()]} />
          </FormField>
          {on_call_mode && (
            <ValueField mode={on_call_mode} prefix="on_call_" allowAdditionalRates={allowAdditionalRates} />
          )}
        </FieldRow>
        {on_call_mode && allowAdditionalRates && <AdditionalRateField name="on_call_additional_rate_key" />}
      </FormSection>
    </FormSection>
  )
}

function useModeOptions() {
  const t = useBundleTranslator(texts)
  return [
    { value: 'percentage', label: t('mode.percentage'), icon: 'percent' },
    { value: 'amount', label: t('mode.amount'), icon: 'plus-hexagon' },
  ] as const
}

const orBaseRate: TransformValue<string | null> = {
  // A missing key becomes null, the value of the first option; otherwise the select would have no
  // option that matches.
  cast: (key: string | null | undefined) => key || null,
  uncast: (key) => key,
}

/** Only there when the tenant has such rates, or had this one. */
function AdditionalRateField({ name }: { name: string }) {
  const t = useBundleTranslator(texts)
  const { additional_rate_agreement_types: types } = useTenantSettings('Salary')
  const chosen = useFormData<string | null | undefined>(name)
  // A key chosen earlier keeps the field visible even when the tenant has no types left, so that
  // it can still be set back to the base rate.
  if (!types?.length && !chosen) return null
  const options = (types ?? []).map(({ key, label }) => ({ value: key, label }))
  return (
    <FormField name={name} label={t('fields.additional-rate-key')}>
      <Select
        transformValue={orBaseRate}
        options={[{ value: null, label: t('rate-key.default') }, ...options]}
      />
    </FormField>
  )
}

const upToThreeDecimals: TransformValue<number | null> = {
  cast: (percentage: number | null) => percentage,
  // Rounds to three decimals as a number, so 33.33333 is stored as 33.333. Null and 0 pass through
  // as they are, which keeps an emptied field from becoming a number.
  uncast: (typed) => typed && Number(typed.toFixed(3)),
}

interface ValueFieldProps {
  prefix: '' | 'on_call_'
  /** It counts over an additional rate in place of the base rate. */
  isOverOther: boolean
}

function ValueField({
  mode,
  prefix,
  allowAdditionalRates,
}: Pick<ValueFieldProps, 'prefix'> &
  Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> & { mode: ValueMode }) {
  // The prefix leads to the key of the same half of the form: on_call_ reads
  // on_call_additional_rate_key, and no prefix reads additional_rate_key.
  const otherRate = useFormData<string | null | undefined>(`${prefix}additional_rate_key`)
  const Field = mode === 'amount' ? AmountField : PercentageField
  // An additional rate counts only where those are allowed; a key that is still stored elsewhere
  // doesn't change the explanation.
  return <Field key={mode} prefix={prefix} isOverOther={Boolean(allowAdditionalRates && otherRate)} />
}

/** Of the hourly rate, to show what a surcharge makes of it. */
const exampleRate = 20

/**
 * Gives a writer rather than a text, as the caller works out the resulting rate by its own rule,
 * adding or multiplying.
 */
function useExample() {
  const t = useBundleTranslator(texts)
  return (rate: number) => t('example', { base: formatCurrency(exampleRate), rate: formatCurrency(rate) })
}

/** Also for standing by the amount is added: who takes it for the whole rate would pay more than for work. */
function AmountField({ prefix, isOverOther }: ValueFieldProps) {
  const t = useBundleTranslator(texts)
  const writeExample = useExample()
  const name = `${prefix}amount`
  const amount = useFormData<number | null | undefined>(name)
  // The meaning is always there, the example only for an amount other than 0: 2.50 on the base of
  // 20 gives 22.50.
  const info = compact([
    t(isOverOther ? 'amount.over-other' : 'amount.meaning'),
    !!amount && writeExample(exampleRate + amount),
  ])
  return (
    <FormField name={name} label={t('fields.amount')} info={info.join(' ')}>
      <CurrencyInput min={0} max={1000} />
    </FormField>
  )
}

/** The percentage is of the whole rate: who takes it for the surcharge alone would pay less than the wage. */
function PercentageField({ prefix, isOverOther }: ValueFieldProps) {
  const t = useBundleTranslator(texts)
  const writeExample = useExample()
  const name = `${prefix}percentage`
  const percentage = useFormData<number | null | undefined>(name)
  // Below 100 the result is less than the base rate, so 25 is probably meant as 125. This warns
  // but doesn't refuse, and only for normal work over the base rate: on call or over an additional
  // rate a low percentage can be intended.
  const isTooLow = !prefix && !isOverOther && !!percentage && percentage < 100
  // The warning comes first, before the meaning and the example. 150 percent of 20 is written as
  // 30, and an empty field gives no example.
  const info = compact([
    isTooLow && t('percentage.less'),
    t(isOverOther ? 'percentage.over-other' : 'percentage.meaning'),
    !!percentage && writeExample((exampleRate * percentage) / 100),
  ])
  return (
    <FormField
      name={name}
      label={t('fields.percentage')}
      info={info.join(' ')}
      infoIcon={isTooLow ? 'exclamation-triangle' : undefined}
      markdown
    >
      <NumberInput min={1} max={1000} endLabel="%" transformValue={upToThreeDecimals} />
    </FormField>
  )
}

const asYesOrNo: TransformValue<boolean> = {
  // A surcharge that never had this set counts as not cumulative, so the select shows a choice
  // instead of staying empty.
  cast: (isCumulative: boolean | null | undefined) => Boolean(isCumulative),
  uncast: (chosen) => chosen,
}

/**
 * The extra info about the order in the list appears only where the caller says that order
 * matters.
 */
function CumulativeField({ followsOrder }: Pick<SurchargeRateFieldsProps, 'followsOrder'>) {
  const t = useBundleTranslator(texts)
  return (
    <FormField
      name="is_cumulative"
      label={t('is-cumulative.label')}
      info={followsOrder && t('is-cumulative.info')}
    >
      <Select
        transformValue={asYesOrNo}
        options={[
          { value: false, label: t('is-cumulative.false'), icon: 'arrow-right-to-arc', color: 'warning' },
          { value: true, label: t('is-cumulative.true'), icon: 'layer-plus', color: 'success' },
        ]}
      />
    </FormField>
  )
}
