/*
 * Sets up `NumberInput` for money, with the currency in front, steps of a cent and two decimals by
 * default.
 */
import { NumberInput, type NumberInputProps } from './NumberInput'

interface CurrencyInputProps extends NumberInputProps {
  currency?: string
}

/** An amount of money. */
export const CurrencyInput = ({ currency = '€', precision = 2, ...props }: CurrencyInputProps) => (
  <NumberInput beginLabel={currency} step={0.01} {...props} precision={precision} />
)
