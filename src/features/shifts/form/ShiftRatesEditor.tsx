/*
 * Shows and edits the prices of one row, in a variant that depends on the signed-in user. Staff
 * get the amounts of worker and client, with values, setters and flags from useShiftRateFields,
 * which also tells whether the rates are linked and what went wrong. Other users get the client's
 * amounts alone, read from and written to the form fields directly. Both variants hand ClientRates
 * props of the same shape, and the field components below it turn each amount and its flags into
 * an input or a read-only value.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { VatRate } from '@/domain/finance/enums'
import { isPricedAnew, isRateDirty, listAdditionalRateKeys } from '@/domain/rates/shift/shiftRateFields'
import { useShiftRateFields } from '@/domain/rates/shift/useShiftRateFields'
import { useAdditionalRateLabel } from '@/domain/rates/worker/useAdditionalRateLabel'
import type { AdditionalRates } from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { IconButton } from '@/ui/buttons/IconButton'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { type ModelIcon, modelIcons } from '@/ui/icons/modelIcons'
import { FormInlineField } from '@/ui/inputs/FormInlineField'
import { InlineField, InlineFieldGroup } from '@/ui/inputs/InlineField'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { formatCurrency } from '@/ui/money'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { Flex } from '@/ui/primitives/layout/Flex'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { OtherTypeRateNotice } from './OtherTypeRateNotice'
import type { ShiftDetailsEditorShiftData } from './shiftOfRow'

const amountWidth = 70
/**
 * For amounts that can't be edited, which are shown as formatted currency text and get more room
 * than an input.
 */
const fixedAmountWidth = 100

interface ShiftRatesEditorProps {
  /** Where the row stands in the form. */
  name: string
  /** The one that is edited, as it is stored. */
  shift?: Shift
  shiftData: ShiftDetailsEditorShiftData
}

/** What the worker gets and the client pays for the shifts of a row. */
export function ShiftRatesEditor(props: ShiftRatesEditorProps) {
  // Two components and not one with a branch inside, because each calls hooks of its own and React
  // needs the same hooks at every render.
  return isStaffUser(useAuthContext()?.user) ? <RatesForStaff {...props} /> : <RatesForClient {...props} />
}

/**
 * Whether the worker's VAT rate is shown depends on `shiftData.exists`, while the notice at the
 * end looks at the status of the stored `shift`.
 */
function RatesForStaff({ name, shift, shiftData }: ShiftRatesEditorProps) {
  // The one source for both sides. The whole object is spread into ClientRates and RateActions,
  // which take from it what their types name.
  const rates = useShiftRateFields({ name, shiftData })
  const nameVatRate = useEnumLabel(VatRate)
  // nobody can be booked on a shift that should bring its prices along and has none
  const isRequired = isPricedAnew(shiftData)
  return (
    <>
      <InlineFieldGroup>
        <RateField
          name={`${name}.worker_rate`}
          icon={modelIcons.workerRate}
          value={rates.workerRate}
          onChange={rates.setWorkerRate}
          isDirty={rates.workerRateIsDirty}
          isRequired={isRequired}
        />
        <AdditionalRateFields
          keys={rates.enabledAdditionalWorkerRateKeys}
          values={rates.workerAdditionalRates}
          onChange={rates.setWorkerAdditionalRate}
        />
        {shiftData.exists && (
          <FormInlineField name={`${name}.worker_vat_rate`} inputWidth={160}>
            {rates.workerVatRateIsFixed ? (
              <ReadOnlyValue label={nameVatRate(rates.workerVatRate)} />
            ) : (
              <EnumSelect<VatRate, VatRate>
                small
                enumeration={VatRate}
                value={rates.workerVatRate}
                onChange={rates.setWorkerVatRate}
              />
            )}
          </FormInlineField>
        )}
        <ClientRates name={name} isRequired={isRequired} {...rates} />
      </InlineFieldGroup>
      <RateActions {...rates} />
      {shift?.status === 'Booked' && <OtherTypeRateNotice name={name} shift={shift} shiftData={shiftData} />}
    </>
  )
}

/** Clients hold none of the rules that prices come from: the platform works out the rest. */
function RatesForClient({ name, shiftData }: ShiftRatesEditorProps) {
  // An emptied amount isn't stored as null but replaced by the rate in `shiftData`. If that is 30
  // and someone typed 35, undoing puts 30 in the field.
  const [clientRate, setClientRate] = useFieldValue<Money | null | undefined>(`${name}.client_rate`)
  // Read here only to choose the label. Null or undefined counts as excluding VAT.
  const [includesVat] = useFieldValue<boolean | null | undefined>(`${name}.client_rate_includes_vat`)
  // All additional rates are one value in the form, so a change to one key has to carry the others
  // along. An emptied amount becomes 0 and its key stays: with { night: 5, weekend: 2 }, emptying
  // `weekend` gives { night: 5, weekend: 0 }.
  const [additional, setAdditional] = useFieldValue<AdditionalRates | null | undefined>(
    `${name}.client_additional_rates`,
  )
  // Leaves out `isRequired`, so a rate that is missing doesn't raise a problem for these users.
  // Nothing is fixed either, so they get inputs and no read-only amounts.
  return (
    <InlineFieldGroup>
      <ClientRates
        name={name}
        clientRate={clientRate}
        setClientRate={(amount) => setClientRate(amount ?? shiftData.client_rate)}
        clientRateIsDirty={isRateDirty(clientRate, undefined, shiftData.client_rate)}
        clientRateIsFixed={false}
        clientRateIncludesVat={Boolean(includesVat)}
        clientAdditionalRates={additional}
        setClientAdditionalRate={(key, amount) => setAdditional({ ...additional, [key]: amount ?? 0 })}
        enabledAdditionalClientRateKeys={listAdditionalRateKeys(undefined, shiftData.client_additional_rates)}
      />
    </InlineFieldGroup>
  )
}

/**
 * Taken from the hook's result, so a change of its return type shows up as a type error in the
 * components below.
 */
type Rates = ReturnType<typeof useShiftRateFields>

/**
 * What either variant has to supply. Staff pass the hook's whole result and clients build these by
 * hand, so a key added here must be added in RatesForClient too.
 */
type ClientRatesProps = Pick<
  Rates,
  | 'clientRate'
  | 'setClientRate'
  | 'clientRateIsDirty'
  | 'clientRateIsFixed'
  | 'clientRateIncludesVat'
  | 'clientAdditionalRates'
  | 'setClientAdditionalRate'
  | 'enabledAdditionalClientRateKeys'
> & { name: string; isRequired?: boolean }

/**
 * The amount is kept in `client_rate` whichever label is shown: the VAT flag changes what the
 * field is called, not where its value goes. Once the client rate is fixed, the additional rates
 * are read-only with it.
 */
const ClientRates = ({ name, isRequired, ...rates }: ClientRatesProps) => (
  <>
    <RateField
      name={`${name}.client_rate`}
      labelName={rates.clientRateIncludesVat ? 'client_rate_including_vat' : 'client_rate_excluding_vat'}
      icon={modelIcons.clientRate}
      value={rates.clientRate}
      onChange={rates.setClientRate}
      isDirty={rates.clientRateIsDirty}
      isFixed={rates.clientRateIsFixed}
      isRequired={isRequired}
    />
    <AdditionalRateFields
      keys={rates.enabledAdditionalClientRateKeys}
      values={rates.clientAdditionalRates}
      onChange={rates.setClientAdditionalRate}
      isFixed={rates.clientRateIsFixed}
    />
  </>
)

interface RateFieldProps {
  name: string
  labelName?: string
  icon: ModelIcon
  value: Money | null | undefined
  /** Without an amount it is the calculated rate again. */
  onChange: (amount: Money | null) => void
  /**
   * Makes the input nullable, with an undo icon. Only a rate that departs from the calculated one
   * can be given back.
   */
  isDirty: boolean
  /** It follows from agreements alone. */
  isFixed?: boolean
  isRequired?: boolean
}

const missingRate: ValidationMessageKey = '@too_small.string'

const RateField = (props: RateFieldProps) => {
  const { name, labelName, icon, value, onChange, isDirty, isFixed, isRequired } = props
  // Compares with null and undefined explicitly because 0 is a valid amount: a rate of 0 passes,
  // an absent one is missing.
  const isMissing = isRequired && (value === null || value === undefined)
  // Called at every render, as a hook must be; undefined means that there is no problem.
  useFieldProblem(useFieldName(name), isMissing ? missingRate : undefined)
  return (
    <FormInlineField
      name={name}
      labelName={labelName}
      icon={icon.icon}
      iconColor="primary"
      inputWidth={isFixed ? fixedAmountWidth : amountWidth}
    >
      {isFixed ? (
        <ReadOnlyValue label={formatCurrency(value)} />
      ) : (
        <CurrencyInput min={0} value={value} onChange={onChange} nullable={isDirty} nullableIcon="undo" />
      )}
    </FormInlineField>
  )
}

interface AdditionalRateFieldsProps extends Pick<RateFieldProps, 'isFixed'> {
  keys: readonly string[]
  values: AdditionalRates | null | undefined
  /**
   * The amount can be null, and the caller's setter decides what that means; the client variant
   * stores 0.
   */
  onChange: (key: string, amount: Money | null) => void
}

/**
 * These amounts are parts of one record and not form fields by themselves. They therefore use the
 * plain inline field, have no undo icon and report no problem to the form.
 */
function AdditionalRateFields({ keys, values, onChange, isFixed }: AdditionalRateFieldsProps) {
  const getLabel = useAdditionalRateLabel()
  return keys.map((key) => (
    <InlineField key={key} label={getLabel(key)} inputWidth={isFixed ? fixedAmountWidth : amountWidth}>
      {isFixed ? (
        <ReadOnlyValue label={formatCurrency(values?.[key])} />
      ) : (
        <CurrencyInput min={0} value={values?.[key]} onChange={(amount) => onChange(key, amount)} />
      )}
    </InlineField>
  ))
}

type RateActionsProps = Pick<Rates, 'recalculate' | 'ratesAreLinked' | 'error'>

function RateActions({ recalculate, ratesAreLinked, error }: RateActionsProps) {
  const t = useBundleTranslator('components.create-shifts.details.rates')
  const tellError = useBundleTranslator('modules.bookings.create-bookings.error')
  // The error is both the key to translate and the default, so one without a translation is shown
  // as it came.
  const problem = error && tellError(error, { defaultValue: error })
  const feedback = useFeedback()

  function handleRecalculate() {
    // A falsy result means that no new rates were found, and gets the error toast. The button
    // exists only together with the function, so the optional call is there for the types.
    if (recalculate?.()) feedback?.toast.success(t('rates-recalculated'))
    else feedback?.toast.error(t('could-not-recalculate-rates'))
  }

  return (
    <Flex gap={2}>
      {recalculate && (
        <IconButton icon="calculator" title={t('recalculate-rates')} onClick={handleRecalculate} />
      )}
      <IconWithTooltip
        icon={ratesAreLinked ? 'link' : 'link-slash'}
        color="muted"
        tooltip={{ label: t(ratesAreLinked ? 'rates-are-linked' : 'rates-are-not-linked') }}
      />
      {problem && (
        <IconWithTooltip
          icon="exclamation-triangle"
          color="danger"
          name={problem}
          tooltip={{ label: problem }}
        />
      )}
    </Flex>
  )
}
