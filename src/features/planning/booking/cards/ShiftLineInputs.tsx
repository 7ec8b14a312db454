/*
 * Gives the cells in which the rates of a prepared shift are edited, each bound to an atom of that
 * shift. A cell shows plain text instead when the value is fixed or agreed, and then leaves its
 * atom alone. The calculated rate serves both as that plain text and as the value that an edited
 * input falls back to.
 */
import type { PrimitiveAtom } from 'jotai'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { VatRate } from '@/domain/finance/enums'
import type { AdditionalRates } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { formatCurrency } from '@/ui/money'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { AtomValue } from './AtomValue'

interface RateInputProps {
  label: string
  value: Money
  /** Emptying the input goes back to it. */
  calculated: Money | undefined
  onChange: (value: Money) => void
}

/**
 * With 15 calculated and 16 entered, the input can be emptied and shows the undo icon; emptying
 * gives null, which becomes 15 again, and the icon goes. An entered 0 stays 0, as only null and
 * undefined fall back.
 */
const RateInput = ({ label, value, calculated = 0, onChange }: RateInputProps) => (
  <CurrencyInput
    aria-label={label}
    min={0}
    value={value}
    nullable={value !== calculated}
    nullableIcon="undo"
    onChange={(next) => onChange(next ?? calculated)}
  />
)

interface BaseRateInputProps extends Pick<RateInputProps, 'label' | 'calculated'> {
  /** It follows from agreements alone. */
  isFixed?: boolean
  atom: PrimitiveAtom<Money>
}

/**
 * When fixed, the calculated amount is shown and not the atom's.
 */
export const BaseRateInput = ({ atom, isFixed, ...input }: BaseRateInputProps) =>
  isFixed ? (
    <ReadOnlyValue label={formatCurrency(input.calculated)} />
  ) : (
    <AtomValue
      atom={atom}
      render={({ value, setValue }) => <RateInput {...input} value={value} onChange={setValue} />}
    />
  )

interface AdditionalRateInputProps extends Pick<BaseRateInputProps, 'label' | 'isFixed'> {
  rateKey: string
  calculated: AdditionalRates | null | undefined
  atom: PrimitiveAtom<AdditionalRates | null | undefined>
}

/** Nothing for a shift that doesn't know this rate. */
export function AdditionalRateInput({ label, rateKey, calculated, isFixed, atom }: AdditionalRateInputProps) {
  // Tests for the key and not for the amount, so a rate calculated as 0 still gets its input.
  if (!calculated || !(rateKey in calculated)) return null
  if (isFixed) return <ReadOnlyValue label={formatCurrency(calculated[rateKey])} />
  return (
    <AtomValue
      atom={atom}
      render={({ value: rates, setValue }) => (
        <RateInput
          label={label}
          value={rates?.[rateKey] ?? 0}
          calculated={calculated[rateKey]}
          onChange={(amount) => setValue({ ...rates, [rateKey]: amount })}
        />
      )}
    />
  )
}

/**
 * An agreed rate hides the select but isn't written to the atom here.
 */
interface VatRateInputProps {
  label: string
  /** Of the agreement with the worker, which goes before what is chosen here. */
  agreed: VatRate | null | undefined
  atom: PrimitiveAtom<VatRate>
}

/**
 * The translator is fetched before the early return because hooks must run in the same order when
 * agreed changes.
 */
export function VatRateInput({ label, agreed, atom }: VatRateInputProps) {
  const translateEnum = useTranslateEnum()
  if (agreed) return <ReadOnlyValue label={translateEnum(VatRate, agreed)} />
  return (
    <AtomValue
      atom={atom}
      render={({ value, setValue }) => (
        <EnumSelect<VatRate, VatRate>
          aria-label={label}
          enumeration={VatRate}
          value={value}
          onChange={setValue}
        />
      )}
    />
  )
}
